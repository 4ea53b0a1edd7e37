#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;

/// Gives the player some hours of idle rewards at once. The first claim of a day is free, and others cost
/// gems or a video.
class PopupFastRewards : public UIDialog {
public:
    Ref<Label> txtForwardMinutes, txt_remainingUses;
    Ref<CountTimerComp> Cooldown;
    Ref<Button> ButtonClaim;
    Ref<SceneObject> pnlAds;
    Ref<Label> txtAdsForwardMinutes, txtAdsRemainingToday;
    Ref<Button> imgButtonAds;

    void OnClaimButtonClick();
    void OnClickedAds();
    void Refresh();

    void Shown() override;

private:
    void ShowClaim();
    void ShowAds();
    static void ClaimAdReward();

    Claim claim_{this};
    int remainUse_ = 0;  // gem and free claims left today
};

}  // namespace talvenor
