#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ItemGrid;
class Label;

/// Shows the perks and the gift of a VIP level. The player can turn to other levels, too.
class PopupVipInfo : public UIDialog {
public:
    Ref<Label> TextTitle, TextRequire, TextVipLevel;
    Ref<ItemGrid> RewardView;
    Ref<SceneObject> RowContainer, NotifyButtonNext, NotifyButtonPrev;
    Ref<Button> ButtonNext, ButtonPrev, ClaimedReward;

    void OnNextButtonClick() { Refresh(currentLevel_ + 1); }
    void OnPreNextButtonClick() { Refresh(currentLevel_ - 1); }
    void OnClaimButtonClick();

    void Shown() override;

private:
    static int MyLevel();
    static bool IsClaimed(int level);
    static bool CanClaimReward(int level) { return MyLevel() >= level && !IsClaimed(level); }
    void Refresh(int level);
    void ShowArrow(const Ref<Button>& button, const Ref<SceneObject>& notice, int step) const;

    int currentLevel_ = 1, minVipLevelToShow_ = 1, maxVipLevelToShow_ = 15;
    Claim claim_{this};
};

}  // namespace talvenor
