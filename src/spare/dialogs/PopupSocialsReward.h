#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

/// The rewards for following the game on other sites: a list, and over it a reward that was just taken.
class PopupSocialsReward : public UIDialog {
public:
    Ref<SceneObject> content, popupGO, popupRewardGO;

    /// Closes the reward first, and then the dialog.
    void OnEscapePress() override;
};

}  // namespace talvenor
