#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

/// What following the game elsewhere brings: a list, and over it a reward that was just taken.
class PopupSocialsReward : public UIDialog {
public:
    Ref<SceneObject> content, popupGO, popupRewardGO;

    /// The reward first, then the dialog.
    void OnEscapePress() override;
};

}  // namespace talvenor
