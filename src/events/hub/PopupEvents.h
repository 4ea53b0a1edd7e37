#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

/// All that runs for a limited time, a row for each event.
class PopupEvents : public UIDialog {
public:
    Ref<SceneObject> pnlContent;

    void Shown() override;
    void Hidden() override;
    /// Leads back to the campaign, wherever the player came from.
    void OnEscapePress() override;

private:
    void ShowEvents();
    void OnClosePopupSubEvent();
};

}  // namespace talvenor
