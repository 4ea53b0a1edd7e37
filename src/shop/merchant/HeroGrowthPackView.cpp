#include "shop/merchant/HeroGrowthPackView.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/HeroGrowth.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(HeroGrowthPackView, Extends<HeroGrowthLadder>(), MEMBERS(place));

Text HeroGrowthPackView::HeroAt(int place, const ClientDataPlayer& me) {
    if (const auto& event = me.Data.KeyEventOffer.HeroGrowthEvent)
        for (const auto& hero : event->heroes)
            if (hero && event->IsActive(hero->hero) && place-- == 0) return hero->hero;
    return {};
}

void HeroGrowthPackView::AddMissing(SceneObject& sections, const ClientDataPlayer& me) {
    HeroGrowthPackView* last = nullptr;
    for (int i = 0; i < sections.ChildCount(); ++i)
        if (auto* view = sections.Child(i)->Get<HeroGrowthPackView>()) last = view;
    while (last && !HeroAt(last->place + 1, me).empty()) {
        const Ref<SceneObject> added = SceneObject::Copy(&last->Owner(), &sections);
        added->SetSiblingIndex(last->Owner().SiblingIndex() + 1);
        auto* view = added->Get<HeroGrowthPackView>();
        view->place = last->place + 1;
        last = view;
    }
}

bool HeroGrowthPackView::IsOffered(const ClientDataPlayer& me) const {
    const Text hero = HeroOf(me);
    return !hero.empty() && HeroGrowth::IsUnlocked(me) &&
           GameConfigManager::ConfigHeroGrowthPack->GetConfigByCatalogId(hero);
}

bool HeroGrowthPackView::HasNotice(const ClientDataPlayer& me) const {
    return HeroGrowth::HasClaimable(me, HeroOf(me));
}

void HeroGrowthPackView::Draw(const ClientDataPlayer& me) {
    const Text hero = HeroOf(me);
    const std::string name = NameOf(hero);
    const ItemRef own = me.Inventory.FirstOfItemId(hero);
    const ShopHeroGrowthPack shop = OrEmpty(me.Data.KeyShop.shopHeroGrowthPack);
    TextTitle->SetText(Translate("UI_NAMED", name, Translate("UI_GROWTH_PACK")));
    for (const auto& config : me.Data.KeyEventOffer.HeroGrowthEvent->heroes)
        if (config->hero == hero) ShowEnd(config->endAt, "UI_ENDS_IN");
    ShowBackground(hero);
    ShowHero(me, hero);
    ShowNote("");
    ShowMore("");

    std::vector<OfferCard::Offer> open, done;
    const auto& packs = *GameConfigManager::ConfigHeroGrowthPack->GetConfigByCatalogId(hero);
    const size_t steps = std::min(packs.ListFreeReward.size(), packs.ListOfferReward.size());
    for (size_t i = 0; i < steps; ++i) {
        const PackageInfo &free = packs.ListFreeReward[i], &paid = packs.ListOfferReward[i];
        if (me.Statistic.VipLevel < free.minVipRequired) continue;
        const std::string tier = HeroTierInfoComp::GetTierName(static_cast<ItemRarity>(paid.t));
        const bool isReached = HeroGrowth::IsReached(paid, own.get());
        const bool isClaimed = shop.IsClaimedFreePack(hero, free.id);
        const int left = shop.Left(hero, paid.id, paid.limit);
        const Sale sale{
            .pack = paid,
            .left = left,
            .missing =
                isReached ? "" : Format(Translate("UI_TIER_HERO_GROWTH_REQUIRED"), name, tier, paid.d + 1),
            .claim = Purchase::With(BuyHeroGrowthPackRequest{.catalogId = hero, .packId = paid.id})};
        auto& cards = isClaimed && left == 0 ? done : open;
        cards.push_back({.title = Format(Translate(isReached ? "UI_TIER_HEOR_GROWTH_REACHED"
                                                             : "UI_TIER_HEOR_GROWTH_UNLOCK"),
                                         tier, paid.d + 1),
                         .reward = HeroGrowth::RewardOf(free),
                         .price = Translate(isClaimed ? "UI_COLLECTED" : "UI_FREE"),
                         .isOpen = !isClaimed,
                         .isRequirementMissing = !isReached,
                         .hasNotice = true,
                         .onTap = [this, hero, free, missing = sale.missing] {
                             if (!missing.empty()) return UIManager::Instance().AddFloatingText(missing);
                             ClaimFree(hero, free);
                         }});
        cards.push_back(CardOf(sale, left > 0 ? Translate("UI_NAMED", Translate("UI_LIMIT"), left) : ""));
    }
    open.insert(open.end(), done.begin(), done.end());
    ShowCards(open);
}

void HeroGrowthPackView::Seen(const ClientDataPlayer& me) { GameAnalytic::ViewHeroGrowthPack(HeroOf(me)); }

void HeroGrowthPackView::ClaimFree(const Text& hero, const PackageInfo& pack) {
    claim_.Send(GetFreePackRequest{.catalogId = hero, .packId = pack.id}, [hero, pack] {
        ShowReward(pack);
        GameAnalytic::ClaimHeroGrowthPackFree(hero, pack.t, pack.d);
        Redraw();
    });
}

}  // namespace talvenor
