/*
 * Registers the tables of gift boxes, referral rewards and redemption codes. Boxes and codes list
 * their items in two text cells, which RebuildIndex reads into lists once per load. A referral
 * reward has at most one kind of item and builds its pack on request instead.
 */
#include "config/ConfigGiftBox.h"

#include "config/Cells.h"
#include "config/Columns.h"
#include "shop/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigGiftBoxRecord, id, catalogId, title, description, gem, gold, accountExp, heroExp, heroEssence,
        vipPoint, arenaTicket, collectorToken, idOfItems, quantityOfItems, period, catalogClazz, clanCoin);
TABLE(ConfigGiftBox);
COLUMNS(ConfigReferralRewardRecord, id, gem, gold, heroEssence, itemId, itemQuantity, rewardId,
        numInviteRequire);
TABLE(ConfigReferralReward);
COLUMNS(ConfigRedemptionCodeRecord, id, catalogId, code, title, description, activeAt, expiredAt, gem, gold,
        accountExp, heroExp, heroEssence, vipPoint, arenaTicket, collectorToken, idOfItems, quantityOfItems,
        period);
TABLE(ConfigRedemptionCode);

void ConfigGiftBox::RebuildIndex() {
    for (ConfigGiftBoxRecord* box : records)
        ReadItems(box->idOfItems, box->quantityOfItems, box->IdOfItems, box->QuantityOfItems);
}

// Builds a new pack at each call and doesn't look at numInviteRequire; whether enough friends have
// come is for the caller to check.
GiftPack ConfigReferralRewardRecord::GenerateGiftPack() const {
    GiftPack pack;
    pack.IncGem(gem);
    pack.IncGold(gold);
    pack.IncHeroEssence(heroEssence);
    // An id without a quantity, or the reverse, adds no item; the pack then holds just gems, gold
    // and essence.
    if (!itemId.empty() && itemQuantity > 0) pack.AddItem(itemId, itemQuantity);
    return pack;
}

void ConfigRedemptionCode::RebuildIndex() {
    for (ConfigRedemptionCodeRecord* code : records)
        ReadItems(code->idOfItems, code->quantityOfItems, code->IdOfItems, code->QuantityOfItems);
}

}  // namespace talvenor
