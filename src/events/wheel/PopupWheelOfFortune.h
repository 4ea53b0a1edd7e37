#pragma once

#include "events/wheel/WheelDialog.h"

namespace talvenor {

class ItemGrid;
class Slider;
struct ConfigWheelOfFortuneMilestoneRewardRecord;

/// The wheel of the event: a ticket for each spin, and chests for those who spin often.
class PopupWheelOfFortune : public WheelDialog {
public:
    Ref<Label> txtTicket, txtProgress, txtEndsIn, txtDropEndsIn;
    Ref<Label> txtNumSpin, txtNumSpinMulti;  // what the buttons cost
    Ref<SceneObject> btnSpin, btnSpinMulti, notiSpin, notiSpinMulti;
    Ref<SceneObject> pnlChest;
    Ref<Slider> progressBar;
    Ref<SceneObject> ChestTooltip;  // lies over it for a while
    Ref<ItemGrid> Rewards;          // of a chest

    void OnClickedSpin(int num);
    void OnClickedBackground() override;
    void OnClickedGetMore();

    void ClaimChest(const ConfigWheelOfFortuneMilestoneRewardRecord& chest);
    void ShowChestReward(const ConfigWheelOfFortuneMilestoneRewardRecord& chest);

    void Shown() override;

private:
    void MoveToState(State state) override;
    void UpdateNumTicket();
    void RenderPanelProgress();
    void CountDown();
    void MarkAsSeen();
};

}  // namespace talvenor
