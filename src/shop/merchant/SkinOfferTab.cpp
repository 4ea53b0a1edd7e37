#include "shop/merchant/SkinOfferTab.h"

#include <algorithm>
#include <cmath>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "model/data/KeyEvent.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/Products.h"
#include "shop/PopupSKinPackInfo.h"
#include "shop/Purchase.h"
#include "shop/ShopSignals.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(SkinOfferTab, Extends<OfferSection>());

using Tables = GameConfigManager;

static bool IsReduced(std::string_view skin) {
    const auto offers = Me().Data.KeyEventOffer.EventSkinOffer;
    return offers && offers->IsActive(skin);
}

std::string SkinOfferTab::DiscountOf(const ConfigHeroSkinShopRecord& skin) {
    const auto dollars = [](const std::string& price) {
        return std::round(std::strtod(price.c_str(), nullptr));
    };
    const double full = dollars(skin.price), reduced = dollars(skin.priceDiscount);
    return full > 0 ? "-" + WithUnit(FormatNumber((full - reduced) / full * 100, "0"), "%") : "";
}
std::string SkinOfferTab::PriceOf(const ConfigHeroSkinShopRecord& skin, bool isReduced) {
    return isReduced ? Products::PriceOf(skin.discountProductId, skin.priceDiscount)
                     : Products::PriceOf(skin.productId, skin.price);
}
std::string_view SkinOfferTab::BannerOf(const ConfigHeroSkinShopRecord& skin) {
    return SpriteResource::GetSprite(skin.bannerName) ? std::string_view(skin.bannerName)
                                                      : "img_banner_corrupted_ares";
}

static bool IsAnyMissing(const ClientDataPlayer& me) {
    return std::ranges::any_of(Tables::ConfigHeroSkinShop->Records(), [&](const auto* offer) {
        const auto* skin = Tables::configHeroSkin->GetConfigRecordById(offer->skinId);
        return offer->available && skin && !me.Inventory.FirstOfItemId(skin->catalogId);
    });
}
bool SkinOfferTab::HasNewSkins(const ClientDataPlayer& me) {
    const auto& offers = me.Data.KeyEventOffer.EventSkinOffer;
    const bool isReduced = offers && me.Data.KeyEvent->seenEventSkinOfferVersion < offers->version;
    return (me.HasNotSeenSkinsInShop() || isReduced) && IsAnyMissing(me);
}
bool SkinOfferTab::IsOffered(const ClientDataPlayer& me) const { return IsAnyMissing(me); }
bool SkinOfferTab::HasNotice(const ClientDataPlayer& me) const { return HasNewSkins(me); }

void SkinOfferTab::Draw(const ClientDataPlayer& me) {
    TextTitle->SetText(Translate("UI_SKINS"));
    std::vector<OfferCard::Offer> cards;
    for (const auto* offer : Tables::ConfigHeroSkinShop->Records()) {
        const auto* skin = Tables::configHeroSkin->GetConfigRecordById(offer->skinId);
        if (offer->available && skin) cards.push_back(CardOf(*offer, *skin, me));
    }
    ShowCards(cards);
}

void SkinOfferTab::Seen(const ClientDataPlayer& me) {
    if (HasNotice(me)) HandleMarkAsSeen(me);
}

OfferCard::Offer SkinOfferTab::CardOf(const ConfigHeroSkinShopRecord& offer, const ConfigHeroSkinRecord& skin,
                                      const ClientDataPlayer& me) {
    const auto* hero = Tables::configHero->GetConfigRecordById(skin.heroId);
    const bool hasHero = hero && me.Inventory.FirstOfItemId(hero->catalogId);
    const bool isOwned = me.Inventory.FirstOfItemId(skin.catalogId) != nullptr;
    const bool isReduced = !isOwned && IsReduced(skin.catalogId);
    const auto item = std::make_shared<GiftPack>();
    item->AddItem(skin.catalogId, 1);
    return {
        .title = Translate(offer.displayName),
        .note = hasHero ? "" : Translate("UI_SKIN_WITHOUT_HERO"),
        .icon = std::string(BannerOf(offer)),
        .badge = isReduced ? DiscountOf(offer) : "",
        .reward = item,
        .price = isOwned ? Translate("UI_ALREADY_PURCHASED") : PriceOf(offer, isReduced),
        .oldPrice = isReduced ? PriceOf(offer, false) : "",
        .end =
            isReduced
                ? me.Data.KeyEventOffer.EventSkinOffer->GetSkinOfferbySkinCatalogId(skin.catalogId)->endDate
                : DateTime(),
        .isOpen = !isOwned,
        .onTap = [this, &skin, hasHero] { OnClickedPurchase(skin, hasHero); },
        .onChange = [this, &skin] { OnClickedShowSkin(skin); }};
}

// --- What the player has seen

void SkinOfferTab::HandleMarkAsSeen(const ClientDataPlayer& me) {
    const auto& seen = me.Data.KeyShop.shopSkinOffer;
    MarkSeenSkinOfferRequest request{.seenSkinIds = kEmpty};
    for (const auto* offer : Tables::ConfigHeroSkinShop->Records())
        if (!seen || !seen->seenSkinIds.Contains(offer->skinId)) request.seenSkinIds.push_back(offer->skinId);
    const auto remember = [](MarkSeenSkinOfferResponse& answer, ClientDataPlayer& player) {
        if (const auto& offers = player.Data.KeyEventOffer.EventSkinOffer)
            player.Data.KeyEvent->seenEventSkinOfferVersion = offers->version;
        auto& known = player.Data.KeyShop.shopSkinOffer;
        if (!known) known = std::make_shared<ShopSkinOffer>();
        for (int skin : answer.seenSkinIds)
            if (!known->seenSkinIds.Contains(skin)) known->seenSkinIds.push_back(skin);
        Messages::Send(MessageType::OnSeenSkinOffer);
        Redraw();
    };
    ServerAPINetwork::Tell(request, remember);
}

// --- Looking at a skin, and buying it

/// Shows the skin on its hero's page, from which the player comes back here.
void SkinOfferTab::OnClickedShowSkin(const ConfigHeroSkinRecord& skin) {
    const auto* hero = Tables::configHero->GetConfigRecordById(skin.heroId);
    if (!hero) return;
    if (!shownHero_) {
        const Ref<SceneObject> object = SceneObject::Create("ShownHero", &Owner());
        object->SetActive(false);
        shownHero_ = &object->Add<HeroTierComp>();
        shownHero_->source = HeroTierComp::Source::Merchant_skin;
    }
    shownHero_->LoadUI(*hero, 1, static_cast<int>(hero->GetHeroRarity()), 0);
    UIManager& screens = UIManager::Instance();
    screens.HideDialog(UIDialogName::PopupHeroInfo);  // the player may have come from another hero's page
    OpenDialog<PopupHeroInfo>({.comp = shownHero_,
                               .OnCloseSkinView =
                                   [] {
                                       UIRemote::Show({UIDirection::MERCHANT_SKIN_OFFER});
                                       UIRemote::SwitchTab({UIDirection::TAB_CAMPAIGN});
                                   },
                               .skinToShow = skin.id});
    screens.HideDialog(UIDialogName::PopupSkinOffer);
    screens.HideDialog(UIDialogName::PopupMerchantNew);
}

void SkinOfferTab::OnClickedPurchase(const ConfigHeroSkinRecord& skin, bool hasHero) {
    if (hasHero) return ShowPopupInfo(skin);
    Confirm(
        "UI_SKIN_CONFIRM_NOT_POSSESS_HERO", this, [&skin] { ShowPopupInfo(skin); }, "UI_NOTICE",
        MessageBox::CancelConfirm);
}

/// Offers the skin at the price that the dialog shows, even if the reduction ends while it is open.
void SkinOfferTab::ShowPopupInfo(const ConfigHeroSkinRecord& skin) {
    const auto* offer = Tables::ConfigHeroSkinShop->GetConfigByHeroSkin(skin.id);
    const Text product = IsReduced(skin.catalogId) ? offer->discountProductId : offer->productId;
    OpenDialog<PopupSKinPackInfo>(
        {.skinCatalogId = skin.catalogId, .action = [product] {
             Purchase::Buy(product, Purchase::With(ClaimSkinPackRequest{.productId = product}),
                           [] { Messages::Send(MessageType::OnChangeSkinOffers); });
         }});
}

}  // namespace talvenor
