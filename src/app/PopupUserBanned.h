#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

/// Tells a banned player why and for how long. The OK button ends the game.
class PopupUserBanned : public DialogWith<PopupUserBannedParam> {
public:
    Ref<Label> txtReason, txtTimeBannedUntil;
    Ref<Button> btnLink;

    void Shown() override;
    void OnFrame() override;
    void OnEscapePress() override { OnClickedOk(); }
    void OnClickedOk();
    void OnClickedLink();
};

}  // namespace talvenor
