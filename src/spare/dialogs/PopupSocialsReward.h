#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

/// A panel, and another one over it for a reward. Both are still empty.
class PopupSocialsReward : public UIDialog {
public:
    Ref<SceneObject> content, popupGO, popupRewardGO;

    /// Closes the reward first, and then the dialog.
    void OnEscapePress() override;
};

}  // namespace talvenor
