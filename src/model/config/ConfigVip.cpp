#include "model/config/ConfigVip.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigVipRecord, level, deltaXP, cumXP, idOfItems, quantityOfItems, afkGoldBonus, afkHeroXP,
        fastRewardCount, freeArenaTicket, afkCumTime, bountyNormalQuest, bountyEliteQuest,
        unlockAutoFillBounty, unlockFastReward, unlockX2Speed, goldDungeonTrial, coinDungeonTrial,
        bonusDesiredSummon, dailyTicketCastleLord);
TABLE(ConfigVip);

void ConfigVip::RebuildIndex() {
    for (ConfigVipRecord* level : records)
        ReadItems(level->idOfItems, level->quantityOfItems, level->IdOfItems, level->QuantityOfItems);
}

GiftPack ConfigVipRecord::GetGiftPack() const {
    GiftPack gift;
    AddItems(gift, IdOfItems, QuantityOfItems);
    return gift;
}

bool ConfigVip::HasFastRewards(int level) {
    const ConfigVipRecord* record = GameConfigManager::ConfigVip->GetConfigRecordByLevel(level);
    return record && record->fastRewardCount > 0;
}

std::vector<int> ConfigVip::TreeXP() {
    std::vector<int> tree;
    for (const ConfigVipRecord* level : GameConfigManager::ConfigVip->Records()) tree.push_back(level->cumXP);
    return tree;
}

}  // namespace talvenor
