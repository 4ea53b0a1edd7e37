#pragma once

#include "app/ConfirmQuit.h"
#include "engine/ui/Label.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Tells the player for how long the servers are closed. Logs in again when that time is over, or when the
/// player asks for it.
class PopupMaintenance : public UIDialog {
public:
    Ref<Label> TextRemainTime;

    void OnButtonVisitPageClick();
    void OnButtonRefreshClick();

    void Shown() override { isCounting_ = false; }
    void OnEscapePress() override { ConfirmQuit(); }
    void OnFrame() override;

private:
    bool isCounting_ = false;
};

}  // namespace talvenor
