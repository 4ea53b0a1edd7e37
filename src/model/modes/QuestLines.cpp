#include "model/modes/QuestLines.h"

#include "engine/values/FindBy.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/data/KeyActivity.h"
#include "model/data/MyPFData.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/modes/QuestLineModel.h"

namespace talvenor {

const std::array<QuestLinePlace, 8>& QuestLinePlace::All() {
    using Entity = SyncEntityName;
    using Name = QuestLineName;
    static constexpr std::array<QuestLinePlace, 8> all{{
        {Name::DAILY, &KeyActivity::daily, Entity::DAILY_QUEST, 0},
        {Name::WEEKLY, &KeyActivity::weekly, Entity::WEEKLY_QUEST, 0},
        {Name::PROGRESS, &KeyActivity::progress, Entity::PROGRESS_QUEST, 0},
        {Name::BOOT_CAMP_DAY_1, &KeyActivity::bootcamp1, Entity::BOOT_CAMP_1, 1},
        {Name::BOOT_CAMP_DAY_2, &KeyActivity::bootcamp2, Entity::BOOT_CAMP_2, 2},
        {Name::BOOT_CAMP_DAY_3, &KeyActivity::bootcamp3, Entity::BOOT_CAMP_3, 3},
        {Name::BOOT_CAMP_DAY_4, &KeyActivity::bootcamp4, Entity::BOOT_CAMP_4, 4},
        {Name::BOOT_CAMP_DAY_5, &KeyActivity::bootcamp5, Entity::BOOT_CAMP_5, 5},
    }};
    return all;
}

const QuestLinePlace* QuestLinePlace::Find(std::string_view name) {
    return FindBy(All(), &QuestLinePlace::name, name);
}

bool HasChests(std::string_view line) {
    return line == QuestLineName::DAILY || line == QuestLineName::WEEKLY;
}

bool HasClaimable(const QuestLineModel& line, std::string_view name, int stage) {
    if (MyPFData::HasClaimableQuest(&line, stage)) return true;
    const auto chests = GameConfigManager::ConfigQuestChest->GetChestsByCampaignStage(name, stage);
    for (size_t i = 0; i < chests.size(); ++i)
        if (chests[i]->needQuestPoint <= line.myQuestPoint && !line.IsOpenedChess(static_cast<int>(i)))
            return true;
    return false;
}

GiftPack ChestReward(const ConfigQuestChestRecord& chest) {
    GiftPack pack;
    pack.IncGem(chest.gem);
    pack.IncGold(chest.gold);
    pack.IncHeroEssence(chest.heroEssence);
    if (chest.arenaTicket > 0) pack.AddItem("ARENA_TICKET", chest.arenaTicket);
    AddItems(pack, chest.IdOfItems, chest.QuantityOfItems);
    return pack;
}

}  // namespace talvenor
