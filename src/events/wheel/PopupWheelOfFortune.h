#pragma once

#include "events/wheel/WheelDialog.h"

namespace talvenor {

class ItemGrid;
class Slider;
struct ConfigWheelOfFortuneMilestoneRewardRecord;

/// The fortune wheel of an event. Each spin costs a ticket, and players who spin often get chests.
class PopupWheelOfFortune : public WheelDialog {
public:
    Ref<Label> txtTicket, txtProgress, txtEndsIn, txtDropEndsIn;
    Ref<Label> txtNumSpin, txtNumSpinMulti;  // what the buttons cost
    Ref<SceneObject> btnSpin, btnSpinMulti, notiSpin, notiSpinMulti;
    Ref<SceneObject> pnlChest;
    Ref<Slider> progressBar;
    Ref<SceneObject> ChestTooltip;  // shows what a chest contains
    Ref<ItemGrid> Rewards;          // of that chest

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
