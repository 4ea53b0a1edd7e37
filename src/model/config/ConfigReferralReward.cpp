#include "model/config/ConfigReferralReward.h"

#include "model/config/Columns.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigReferralRewardRecord, id, gem, gold, heroEssence, itemId, itemQuantity, rewardId,
        numInviteRequire);
TABLE(ConfigReferralReward);

GiftPack ConfigReferralRewardRecord::GenerateGiftPack() const {
    GiftPack pack;
    pack.IncGem(gem);
    pack.IncGold(gold);
    pack.IncHeroEssence(heroEssence);
    if (!itemId.empty() && itemQuantity > 0) pack.AddItem(itemId, itemQuantity);
    return pack;
}

}  // namespace talvenor
