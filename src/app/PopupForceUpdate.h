#pragma once

#include "app/ConfirmQuit.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Tells the player that this version of the game is too old for the servers.
class PopupForceUpdate : public UIDialog {
public:
    Ref<Label> txtTitle, txtDes;
    Ref<Button> btnVisitStore;

    void OnEscapePress() override { ConfirmQuit(); }
    void OnButtonVisitStoreClick();
    void Shown() override;
};

}  // namespace talvenor
