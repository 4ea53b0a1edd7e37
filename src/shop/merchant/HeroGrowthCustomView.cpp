#include "shop/merchant/HeroGrowthCustomView.h"

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerNotice.h"
#include "model/items/ItemRarity.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/HeroGrowth.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"
#include "platform/GameAnalytic.h"
#include "shop/ShopSignals.h"
#include "shop/merchant/PopupHeroGrowthChoice.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(HeroGrowthCustomView, Extends<HeroGrowthLadder>());

bool HeroGrowthCustomView::IsOffered(const ClientDataPlayer& me) const {
    const auto& window = me.Data.KeyEventOffer.HeroGrowthCustom;
    return window && window->IsActive() && HeroGrowth::IsUnlocked(me);
}
bool HeroGrowthCustomView::HasNotice(const ClientDataPlayer&) const {
    return PFDataManager::Instance().HasUnseenHeroCustom();
}

std::string HeroGrowthCustomView::TabName(const ClientDataPlayer&) const {
    return Translate("UI_OFFER_OWN_HERO");
}

void HeroGrowthCustomView::Draw(const ClientDataPlayer& me) {
    const Text kept = OrEmpty(me.Data.KeyShop.shopHeroGrowthCustom).hero;
    // The last hero may not be on offer for another account, or in another month.
    const auto* last = GameConfigManager::configHero->GetConfigRecordByCatalogId(lastSelectedHero_);
    if (!last || !HeroGrowth::CanBeChosen(*last, me.Data.KeyEventOffer.HeroGrowthEvent.get()))
        lastSelectedHero_ = {};
    const Text& hero = kept.empty() ? lastSelectedHero_ : kept;

    const auto* chosen = GameConfigManager::configHero->GetConfigRecordByCatalogId(hero);
    if (chosen)
        BgImage->SetPicture("banner_" + chosen->name);
    else
        ShowBackground("custom_pack");
    TextTitle->SetText(hero.empty() ? Translate("UI_GROWTH_PACK_CUSTOM")
                                    : Translate("UI_NAMED", NameOf(hero), Translate("UI_GROWTH_PACK")));
    ShowEnd(me.Data.KeyEventOffer.HeroGrowthCustom->config->endAt, "UI_ENDS_IN");
    ShowNote(kept.empty() ? Translate("UI_GROWTH_PACK_CUSTOM_DESC") : "");
    ShowMore(Translate(!kept.empty() ? "UI_LOCK" : hero.empty() ? "UI_CHOOSE_HERO" : "UI_LOCK_HERO"));
    btnMore->SetInteractable(kept.empty());
    ShowHero(me, hero);
    heroComp->OnClick = [this](HeroTierComp&) { ChooseHero(); };
    DrawPacks(me, hero, !kept.empty());
}

/// Asks the player for a hero at each visit, until one is chosen. Doesn't cover another dialog, which may be
/// open when a new month begins.
void HeroGrowthCustomView::Seen(const ClientDataPlayer& me) {
    GameAnalytic::ViewHeroCustomGrowthPack();
    if (PFDataManager::Instance().HasUnseenHeroCustom()) SetSeen(me);
    if (!OrEmpty(me.Data.KeyShop.shopHeroGrowthCustom).IsLockedHero() && lastSelectedHero_.empty() &&
        UIManager::Instance().GetTopDialogShowing() == Ref(Owner().GetInParents<UIDialog>()))
        ChooseHero();
}

void HeroGrowthCustomView::DrawPacks(const ClientDataPlayer& me, const Text& hero, bool isKept) {
    const ItemRef own = me.Inventory.FirstOfItemId(hero);
    const ShopHeroGrowthCustom shop = OrEmpty(me.Data.KeyShop.shopHeroGrowthCustom);
    std::vector<OfferCard::Offer> open, done;
    const List<PackageInfo> packs =
        hero.empty() ? List<PackageInfo>(kEmpty) : HeroGrowth::PacksForChosen(hero);
    for (const PackageInfo& pack : packs) {
        if (me.Statistic.VipLevel < pack.maxVipRequired) continue;
        const auto rarity = static_cast<ItemRarity>(pack.t);
        const std::string tier = GameUtils::GetItemRarityText(rarity);
        const std::string division =
            Format("<color={0}>{1}</color>", GameUtils::GetItemRarityColorCode(rarity), pack.d + 1);
        const bool isReached = HeroGrowth::IsReached(pack, own.get());
        const int left = shop.Left(hero, pack.id, pack.limit);
        const Sale sale{.pack = pack,
                        .left = left,
                        .missing = !isKept     ? Translate("UI_LOCK_IN_HERO")
                                   : isReached ? ""
                                               : Format(Translate("UI_TIER_HERO_GROWTH_REQUIRED"),
                                                        NameOf(hero), tier, division),
                        .claim = Purchase::With(BuyHeroGrowthCustomRequest{.packId = pack.id})};
        (left ? open : done)
            .push_back(CardOf(sale, !left ? ""
                                    : sale.missing.empty()
                                        ? Translate("UI_NAMED", Translate("UI_LIMIT"), left)
                                        : Format(Translate("UI_UNLOCK_AT_TIER_DIVISION"), tier, division)));
    }
    open.insert(open.end(), done.begin(), done.end());
    ShowCards(open);
}

void HeroGrowthCustomView::ChooseHero() {
    if (!OrEmpty(Me().Data.KeyShop.shopHeroGrowthCustom).hero.empty()) return;
    OpenDialog<PopupHeroGrowthChoice>({lastSelectedHero_, [self = Ref(this)](const Text& hero) {
                                           if (!self) return;
                                           self->lastSelectedHero_ = hero;
                                           Redraw();
                                       }});
}

void HeroGrowthCustomView::OnMore() {
    if (lastSelectedHero_.empty()) return ChooseHero();
    const auto lock = [this, hero = lastSelectedHero_] {
        ask_.Send(LockHeroGrowthCustomRequest{.hero = hero}, &Redraw);
    };
    Confirm("UI_CONFIRM_LOCKED_HERO", this, lock, "");
}

/// Marks the packs as seen until the end of the month.
void HeroGrowthCustomView::SetSeen(const ClientDataPlayer& me) {
    PFDataManager::Instance().EditNotices(
        [&](PlayerNotice& notices) {
            notices.tickHeroGrowthCustom =
                UtcTime::ConvertToUnixTimestamp(me.Data.KeyEventOffer.HeroGrowthCustom->config->endAt);
        },
        MessageType::OnReadHeroCustomPack);
}

}  // namespace talvenor
