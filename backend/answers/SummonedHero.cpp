#include "SummonedHero.h"

#include "StoredPlayer.h"
#include "model/config/ConfigHero.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

void AddSummoned(GiftPack& reward, StoredPlayer& player, const ConfigHeroRecord& hero) {
    const bool isOwned = reward.Items.Contains(hero.catalogId) || player.OwnsHero(hero.catalogId);
    if (hero.GetHeroRarity() >= ItemRarity::Epic) player.CountAction("SUMMON_EPIC_HERO");
    if (isOwned)
        reward.AddGiftPack(RewardForDuplicate(hero));
    else
        reward.AddItem(hero.catalogId, 1);
}

}  // namespace talvenor::backend
