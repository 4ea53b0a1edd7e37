#include "SummonedHero.h"

#include "StoredPlayer.h"
#include "config/ConfigHero.h"
#include "items/GiftPack.h"
#include "rules/GameFormula.h"

namespace talvenor::backend {

void AddSummoned(GiftPack& reward, StoredPlayer& player, const ConfigHeroRecord& hero) {
    const bool isOwned = reward.Items.Contains(hero.catalogId) || player.OwnsHero(hero.catalogId);
    const ItemRarity rarity = hero.GetHeroRarity();
    if (rarity >= ItemRarity::Epic) player.Did("SUMMON_EPIC_HERO");
    if (!isOwned) {
        reward.AddItem(hero.catalogId, 1);
    } else if (rarity == ItemRarity::Common) {
        reward.IncHeroCoin(GameFormula::HeroCoinConvertUnit);
        reward.IncHeroEssence(GameFormula::HeroEssenceConvertUnit);
    } else {
        reward.AddItem(hero.GetHeroShardId(), GameFormula::GetConvertShardByItemRarity(rarity));
    }
}

}  // namespace talvenor::backend
