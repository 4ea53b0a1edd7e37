#include "Answers.h"
#include "BattlePasses.h"
#include "EventItems.h"
#include "Owned.h"
#include "QuestProgress.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventModel.h"
#include "model/items/GiftPack.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "model/modes/QuestLines.h"
#include "model/modes/QuestReward.h"
#include "model/modes/QuestState.h"
#include "model/net/messages/QuestMessages.h"
#include "model/shop/PassKind.h"

namespace talvenor::backend {
namespace {

const QuestLinePlace& LineOf(const StoredPlayer& player, std::string_view name) {
    const QuestLinePlace* line = QuestLinePlace::Find(name);
    return line && IsOpen(player, *line) ? *line : throw Refusal{Error::QUEST_LINE_NOT_EXIST};
}

/// Claims the reward of a quest. Quests of a day or week bring points, all others a gift. A finished goal is
/// replaced by the next one, which goes on counting from there.
QuestClaimRewardResponse Claim(StoredPlayer& player, const QuestClaimRewardRequest& request) {
    const QuestLinePlace& place = LineOf(player, request.lineName);
    auto line = player.Section<QuestLineModel>(place.entity);
    const auto quest = line.GetQuest(request.questId);
    const auto* record = GameConfigManager::ConfigQuest->GetConfigById(request.questId);
    if (!quest || !record) throw Refusal{Error::QUEST_NOT_EXIST};
    if (quest->IsClaimed()) throw Refusal{Error::QUEST_CLAIMED};
    if (StateOf(*quest, *record, player.Statistic("stage")) != QuestState::Finished)
        throw Refusal{Error::QUEST_NOT_FINISHED_YET};

    GiftPack reward = QuestReward(*record);
    quest->SetClaimed(true);
    if (HasChests(place.name)) line.myQuestPoint = SaturatedSum(line.myQuestPoint, record->gainActivityPoint);
    GoOn(line, *quest);
    player.SetSection(place.entity, line);
    if (HasChests(place.name)) return {.reward = std::make_shared<GiftPack>(std::move(reward))};
    return {.reward = Give(player, std::move(reward))};
}

QuestOpenChestResponse OpenChest(StoredPlayer& player, const QuestOpenChestRequest& request) {
    const QuestLinePlace& place = LineOf(player, request.lineName);
    const auto chests =
        GameConfigManager::ConfigQuestChest->GetChestsByCampaignStage(place.name, player.Statistic("stage"));
    const auto index = static_cast<size_t>(request.chestIndex);
    if (request.chestIndex < 0 || index >= chests.size()) throw Refusal{Error::QUEST_NOT_EXIST_CHESS};
    player.Edit<QuestLineModel>(place.entity, [&](auto& line) {
        if (line.IsOpenedChess(request.chestIndex)) throw Refusal{Error::QUEST_CLAIMED};
        if (line.myQuestPoint < chests[index]->needQuestPoint) throw Refusal{Error::QUEST_NOT_FINISHED_YET};
        line.SetOpenedChess(request.chestIndex);
    });

    GiftPack reward = ChestReward(*chests[index]);
    AddPassPoints(reward, player, BattlePassType::HEROIC, chests[index]->heroicPoint);
    if (place.name == QuestLineName::DAILY)
        AddEventItems(reward, player, EventItemCanCollectable::DAILY_QUEST, chests[index]->eventPoint);
    return {.reward = Give(player, std::move(reward))};
}

const Answers answers(Claim, OpenChest);

}  // namespace
}  // namespace talvenor::backend
