#include "model/shop/HeroGrowth.h"

#include <vector>

#include "Answers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"

// Packs for heroes who gain levels and ranks. Each month there are packs for two heroes, and for a third whom
// the player chooses.

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

const SavedKey kLastChosen("hero of the growth packs");

const PackageInfo& Find(const List<PackageInfo>& packs, int id) {
    const PackageInfo* found = FindBy(packs, &PackageInfo::id, id);
    if (!found) throw Refusal{Error::CONFIG_NOT_EXIST};
    return *found;
}
const ConfigHeroGrowthPackRecord& PacksOf(const Text& hero) {
    const auto* packs = GameConfigManager::ConfigHeroGrowthPack->GetConfigByCatalogId(hero);
    if (!packs || !GameConfigManager::configHero->GetConfigRecordByCatalogId(hero))
        throw Refusal{Error::CONFIG_NOT_EXIST};
    return *packs;
}

GetFreePackResponse ClaimFree(StoredPlayer& player, const GetFreePackRequest& request) {
    const PackageInfo& pack = Find(PacksOf(request.catalogId).ListFreeReward, request.packId);
    if (!player.Section<HeroGrowthEvent>().IsActive(request.catalogId)) throw Refusal{Error::EVENT_INACTIVE};
    if (!HeroGrowth::IsReached(pack, player.FindItem(request.catalogId)) ||
        player.Statistic("vipLevel") < pack.minVipRequired)
        throw Refusal{Error::NOT_PASS_REQUIREMENT};
    player.Edit<ShopHeroGrowthPack>([&](auto& shop) {
        if (shop.IsClaimedFreePack(request.catalogId, pack.id)) throw Refusal{Error::ALREADY_CLAIMED_REWARD};
        shop.SetUpClaimFreePack(request.catalogId, pack.id);
    });
    player.Grant(*HeroGrowth::RewardOf(pack));
    return {};
}

// A pack that was paid for is handed out even if its month is over.

template <class Shop>
std::shared_ptr<GiftPack> SellPack(StoredPlayer& player, int entity, const Text& hero,
                                   const PackageInfo& pack) {
    RedeemReceipt(player, pack.packageId);
    player.Edit<Shop>(entity, [&](auto& shop) {
        shop.SetUpClaimBoughtPack(hero, pack.id);
        shop.LastPurchased = UtcTime::Now();
    });
    return Give(player, *HeroGrowth::RewardOf(pack));
}

BuyHeroGrowthPackResponse Buy(StoredPlayer& player, const BuyHeroGrowthPackRequest& request) {
    const PackageInfo& pack = Find(PacksOf(request.catalogId).ListOfferReward, request.packId);
    SellPack<ShopHeroGrowthPack>(player, Entity::SHOP_HERO_GROWTH_PACK, request.catalogId, pack);
    return {};
}

BuyHeroGrowthCustomResponse BuyForChosen(StoredPlayer& player, const BuyHeroGrowthCustomRequest& request) {
    const auto shop = player.Section<ShopHeroGrowthCustom>();
    const Text hero = shop.IsLockedHero() ? shop.hero : player.notes.Get(kLastChosen);
    if (hero.empty()) throw Refusal{Error::HERO_CUSTOM_NOT_LOCKED};
    const List<PackageInfo> packs = HeroGrowth::PacksForChosen(hero);
    const PackageInfo& pack = Find(packs, request.packId);
    const auto reward = SellPack<ShopHeroGrowthCustom>(player, Entity::SHOP_HERO_GROWTH_CUSTOM, hero, pack);
    // The client no longer knows which hero the pack was for, so the server tells it the reward to show.
    if (!shop.IsLockedHero()) player.serverRewards.push_back(reward);
    return {};
}

LockHeroGrowthCustomResponse Choose(StoredPlayer& player, const LockHeroGrowthCustomRequest& request) {
    const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(request.hero);
    const auto ofTheMonth = player.Section<HeroGrowthEvent>();
    player.Edit<ShopHeroGrowthCustom>([&](auto& shop) {
        if (!player.Section<HeroGrowthCustom>().IsActive()) throw Refusal{Error::EVENT_INACTIVE};
        if (!hero || !HeroGrowth::CanBeChosen(*hero, &ofTheMonth) || shop.IsLockedHero())
            throw Refusal{Error::NOT_PASS_REQUIREMENT};
        shop.hero = player.notes[kLastChosen] = request.hero;
    });
    return {};
}

const Answers answers(ClaimFree, Buy, BuyForChosen, Choose);

/// Free packs can be claimed once for each hero. Packs for money can be bought again when it's the hero's
/// month again.
const PeriodicUpdate packs("growth packs", MonthOf, [](StoredPlayer& player) {
    const DateTime begin = UtcTime::ToDay(), end = UtcTime::NextMonth().AddSeconds(-1);
    const int month = MonthOf(begin);
    std::vector<Text> heroes;
    for (const auto* row : GameConfigManager::ConfigHeroGrowthPack->Records())
        if (GameConfigManager::configHero->GetConfigRecordByCatalogId(row->catalogId))
            heroes.push_back(row->catalogId);

    HeroGrowthEvent event{.version = month};
    player.Edit<ShopHeroGrowthPack>([&](auto& shop) {
        for (size_t i = 0; i < 2 && i < heroes.size(); ++i) {
            const Text& hero = heroes[(month * 2 + i) % heroes.size()];
            event.heroes.push_back(std::make_shared<HeroGrowthConfig>(HeroGrowthConfig{hero, begin, end}));
            shop.BoughtPackInfo.Remove(hero);
        }
    });
    player.SetSection(event);
    player.SetSection(
        HeroGrowthCustom{std::make_shared<HeroGrowCustomConfig>(HeroGrowCustomConfig{begin, end}), month});
    player.SetSection(ShopHeroGrowthCustom());
});

}  // namespace
}  // namespace talvenor::backend
