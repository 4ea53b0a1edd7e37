#include "events/wheel/UIFWChestComp.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/wheel/PopupWheelOfFortune.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/data/KeyEvent.h"
#include "model/events/ItemEvents.h"

namespace talvenor {

DESCRIBE(UIFWChestComp, MEMBERS(PointText, ChestIcon, imgNotice), Operation<&Self::OnClicked>());

void UIFWChestComp::LoadConfig(const ConfigWheelOfFortuneMilestoneRewardRecord& config,
                               PopupWheelOfFortune& popup) {
    config_ = &config;
    popup_ = &popup;
    PointText->SetText(std::to_string(config.milestone));
    HandleCurrentState();
}

void UIFWChestComp::HandleCurrentState() {
    const auto event = Me().Data.KeyEvent->fortuneWheel;
    currentState_ = !event || event->progressPoint < config_->milestone ? STATE_LOCK
                    : event->claimedChestId.Contains(config_->id)       ? STATE_OPENED
                                                                        : STATE_UNLOCK;
    ChestIcon->SetPicture(currentState_ == STATE_OPENED ? "chest_wooden_empty_1" : "chest_wooden");
    imgNotice->SetActive(currentState_ == STATE_UNLOCK);
}

void UIFWChestComp::OnClicked() {
    if (currentState_ == STATE_UNLOCK)
        popup_->ClaimChest(*config_);
    else
        popup_->ShowChestReward(*config_);
}

}  // namespace talvenor
