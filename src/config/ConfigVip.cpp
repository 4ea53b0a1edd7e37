#include "config/ConfigVip.h"

#include "config/Cells.h"
#include "config/Columns.h"
#include "config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigVipRecord, level, deltaXP, cumXP, idOfItems, quantityOfItems, afkGoldBonus, afkHeroXP,
        fastRewardCount, freeArenaTicket, afkCumTime, bountyNormalQuest, bountyEliteQuest,
        unlockAutoFillBounty, unlockFastReward, unlockX2Speed, goldDungeonTrial, coinDungeonTrial,
        bonusDesiredSummon, dailyTicketCastleLord);
TABLE(ConfigVip);
COLUMNS(ConfigMonthlyCardRecord, id, firstReward, dailyReward, alias, price, remindMailTitle, remindMailDesc,
        extendDes);
TABLE(ConfigMonthlyCard);
COLUMNS(ConfigSubscriptionRecord, productId, title, icon, price, alias);
TABLE(ConfigSubscription);
COLUMNS(ConfigSubscriptionDetailsRecord, id, keyLocalize, valuePercent, valueCount, description);
TABLE(ConfigSubscriptionDetails);
COLUMNS(ConfigSubscriptionRewardRecord, id, type, itemClass, value);
TABLE(ConfigSubscriptionReward);
COLUMNS(ConfigInvestmentPackRecord, id, requireChapter, gainGem);
TABLE(ConfigInvestmentPack);

void ConfigVip::RebuildIndex() {
    for (ConfigVipRecord* level : records)
        ReadItems(level->idOfItems, level->quantityOfItems, level->IdOfItems, level->QuantityOfItems);
}

std::vector<int> ConfigVip::TreeXP() {
    std::vector<int> tree;
    for (const ConfigVipRecord* level : GameConfigManager::ConfigVip->Records()) tree.push_back(level->cumXP);
    return tree;
}

const ConfigSubscriptionRecord* ConfigSubscription::GetLastConfigsByAlias(std::string_view alias) const {
    const ConfigSubscriptionRecord* last = nullptr;
    for (const ConfigSubscriptionRecord* record : Records())
        if (record->alias == alias) last = record;
    return last;
}

const ConfigSubscriptionDetailsRecord* ConfigSubscriptionDetails::GetLastConfigsByKeyLocalize(
    std::string_view keyLocalize) const {
    const ConfigSubscriptionDetailsRecord* last = nullptr;
    for (const ConfigSubscriptionDetailsRecord* record : Records())
        if (record->keyLocalize == keyLocalize) last = record;
    return last;
}

std::vector<const ConfigSubscriptionRewardRecord*> ConfigSubscriptionReward::GetConfigsByType(
    std::string_view type) const {
    std::vector<const ConfigSubscriptionRewardRecord*> rewards;
    for (const ConfigSubscriptionRewardRecord* record : Records())
        if (record->type == type) rewards.push_back(record);
    return rewards;
}

}  // namespace talvenor
