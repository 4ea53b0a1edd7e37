#pragma once

#include "ui/widgets/RewardChest.h"

namespace talvenor {

class Label;
class PopupWheelOfFortune;
struct ConfigWheelOfFortuneMilestoneRewardRecord;

/// A chest that the player can open with enough points from the fortune wheel.
class UIFWChestComp : public RewardChest {
public:
    Ref<Label> PointText;

    void LoadConfig(const ConfigWheelOfFortuneMilestoneRewardRecord& config, PopupWheelOfFortune& popup);
    void OnClicked();

private:
    const ConfigWheelOfFortuneMilestoneRewardRecord* config_ = nullptr;
    Ref<PopupWheelOfFortune> popup_;
};

}  // namespace talvenor
