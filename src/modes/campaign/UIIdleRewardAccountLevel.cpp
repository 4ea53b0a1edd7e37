#include "modes/campaign/UIIdleRewardAccountLevel.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestActionID.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestReward.h"
#include "model/net/messages/QuestMessages.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

DESCRIBE(UIIdleRewardAccountLevel, MEMBERS(TextAccountLevel, TextMaxRewardLevel, ItemsLevel),
         Member<&Self::itemGrid>().In("ItemsLevel"));

void UIIdleRewardAccountLevel::UpdateInfo() {
    configQuest_ = nullptr;
    accountLevelQuest_ = nullptr;
    const auto line = Me().Data.KeyActivity.progress;
    const bool hasQuests = line && !line->quests.empty();
    Owner().SetActive(hasQuests);
    if (!hasQuests) return;
    for (const auto& quest : line->quests) {
        const auto* record = quest ? GameConfigManager::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
        if (!record || quest->IsClaimed() || record->AchievementID != AchievementID::AccountLevel) continue;
        configQuest_ = record;
        accountLevelQuest_ = quest;
        break;
    }
    TextAccountLevel->Owner().SetActive(configQuest_);
    ItemsLevel->SetActive(configQuest_);
    TextMaxRewardLevel->Owner().SetActive(!configQuest_);
    if (!configQuest_) return;
    TextAccountLevel->SetText(Translate("UI_NAMED", Translate("UI_ACCOUNT_LEVEL"), configQuest_->need));
    itemGrid->SetGiftPack(QuestReward(*configQuest_));
}

void UIIdleRewardAccountLevel::CheckClaimQuestReward() {
    if (!accountLevelQuest_ || accountLevelQuest_->Done() < configQuest_->need ||
        accountLevelQuest_->IsClaimed())
        return;
    claim_.Send(QuestClaimRewardRequest{.lineName = configQuest_->line, .questId = configQuest_->id},
                [this, quest = configQuest_](QuestClaimRewardResponse& answer) {
                    GameAnalytic::QuestClaimed(*quest, answer.reward);
                    UpdateInfo();  // the player may have opened the chest again
                });
}

}  // namespace talvenor
