#include "model/shop/HeroGrowth.h"

#include <algorithm>
#include <climits>

#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GiftPack.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"

namespace talvenor {

using Tables = GameConfigManager;

bool HeroGrowth::IsUnlocked(const ClientDataPlayer& me) {
    const int required =
        ConfigSingleValue::GetIntValue(ConfigSingleValueName::NUM_OF_REQUIRED_HERO_PACK, INT_MAX);
    const auto isLast = [](const ItemRef& hero) {
        return HeroHelper::TierOf(*hero) >= static_cast<int>(ItemRarity::Ultimate);
    };
    const Items heroes = me.Inventory.FindFromItemClass("Hero");
    return !heroes.empty() && std::ranges::count_if(heroes, isLast) >= required;
}

bool HeroGrowth::IsReached(const PackageInfo& pack, const ItemInstance* hero) {
    if (!hero) return false;
    const int tier = HeroHelper::TierOf(*hero);
    return tier == pack.t ? PFHero::GetDivision(*hero) >= pack.d : tier > pack.t;
}

bool HeroGrowth::HasClaimable(const ClientDataPlayer& me, const Text& heroCatalogId) {
    const auto& event = me.Data.KeyEventOffer.HeroGrowthEvent;
    const auto& shop = me.Data.KeyShop.shopHeroGrowthPack;
    const auto* packs = Tables::ConfigHeroGrowthPack->GetConfigByCatalogId(heroCatalogId);
    const ItemRef hero = me.Inventory.FirstOfItemId(heroCatalogId);
    return event && event->IsActive(heroCatalogId) && packs &&
           std::ranges::any_of(packs->ListFreeReward, [&](const PackageInfo& pack) {
               return me.Statistic.VipLevel >= pack.minVipRequired && IsReached(pack, hero.get()) &&
                      !(shop && shop->IsClaimedFreePack(heroCatalogId, pack.id));
           });
}

bool HeroGrowth::CanBeChosen(const ConfigHeroRecord& hero, const HeroGrowthEvent* ofTheMonth) {
    return hero.GetHeroRarity() >= ItemRarity::Epic && !hero.unableSummon &&
           !(ofTheMonth && ofTheMonth->IsActive(hero.catalogId));
}

List<PackageInfo> HeroGrowth::PacksForChosen(const Text& heroCatalogId) {
    const auto* packs = Tables::ConfigHeroGrowthPack->GetConfigByCatalogId("custom_pack");
    if (!packs) return kEmpty;
    List<PackageInfo> own = packs->ListOfferReward;
    return MyPFData::UdpateHeroCustomReward(own, heroCatalogId);
}

std::shared_ptr<GiftPack> HeroGrowth::RewardOf(const PackageInfo& pack) {
    const auto reward = std::make_shared<GiftPack>();
    reward->AddItems(pack.r);
    reward->IncVipExp(pack.vipPoint);
    return reward;
}

}  // namespace talvenor
