#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

/// The hub. Lists the current events, and the heroes that the player may borrow.
class PopupEvents : public UIDialog {
public:
    Ref<SceneObject> pnlContent;

    void Shown() override;
    void Hidden() override;
    /// Opens the campaign page, wherever the player came from.
    void OnEscapePress() override;

private:
    void ShowEvents();
    void OnClosePopupSubEvent();
};

}  // namespace talvenor
