#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Rewards for the first days of an account. Missed days can still be claimed.
class PopupNewComerLogin : public UIDialog {
public:
    Ref<SceneObject> contents;

    void Shown() override;
    void CloseDialog() override;

private:
    void Setup();
    void RequestClaimNewComerLoginReward(int day);

    Claim claim_{this};
};

}  // namespace talvenor
