#pragma once

#include "app/ConfirmQuit.h"
#include "engine/ui/Button.h"
#include "ui/UIDialog.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

/// Tells the player that the servers are closed. Logs in again when they should be open, or when the player
/// asks for it.
class PopupMaintenance : public UIDialog {
public:
    Ref<CountTimerComp> TextRemainTime;
    Ref<Button> btnVisitPage;

    void OnButtonVisitPageClick();
    void OnButtonRefreshClick();

    void Shown() override;
    void OnEscapePress() override { ConfirmQuit(); }
};

}  // namespace talvenor
