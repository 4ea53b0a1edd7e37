#include "events/wheel/UIFWChestComp.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "events/wheel/PopupWheelOfFortune.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/data/KeyEvent.h"
#include "model/events/ItemEvents.h"

namespace talvenor {

DESCRIBE(UIFWChestComp, Extends<RewardChest>(), MEMBERS(PointText), Operation<&Self::OnClicked>());

void UIFWChestComp::LoadConfig(const ConfigWheelOfFortuneMilestoneRewardRecord& config,
                               PopupWheelOfFortune& popup) {
    config_ = &config;
    popup_ = &popup;
    PointText->SetText(std::to_string(config.milestone));
    const auto event = Me().Data.KeyEvent->fortuneWheel;
    ShowState(!event || event->progressPoint < config.milestone ? STATE_LOCK
              : event->claimedChestId.Contains(config.id)       ? STATE_OPENED
                                                                : STATE_UNLOCK);
}

void UIFWChestComp::OnClicked() {
    if (CanOpen())
        popup_->ClaimChest(*config_);
    else
        popup_->ShowChestReward(*config_);
}

}  // namespace talvenor
