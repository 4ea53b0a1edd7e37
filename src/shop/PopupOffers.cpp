#include "shop/PopupOffers.h"

#include "config/ConfigBeginnerAndAdvancePack.h"
#include "config/ConfigCustomOffer.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "shop/GiftPack.h"
#include "shop/Products.h"
#include "shop/ShopOffers.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupOffers, Extends<UIDialog>(), Member<&Self::pnlContent>().Rows<OfferCard>());

std::vector<OfferCard::Offer> PopupOffers::Running(const ClientDataPlayer& me) {
    const DateTime now = UtcTime::Now();
    const auto opens = [](UIDialogName dialog, std::any parameter = {}) {
        return [dialog, parameter] { UIManager::Instance().ShowDialog(dialog, parameter); };
    };
    std::vector<OfferCard::Offer> all;
    const KeyShop& shop = me.Data.KeyShop;
    if (shop.personalOffers)
        for (const auto& offer : shop.personalOffers->offers) {
            const auto* pack =
                offer ? GameConfigManager::ConfigBeginnerAndAdvancePack->GetConfigById(offer->shopId)
                      : nullptr;
            if (pack && !offer->bought && offer->expiredAt >= now)
                all.push_back({.title = Translate(pack->displayName),
                               .icon = pack->icon,
                               .badge = pack->bonus,
                               .reward = std::make_shared<GiftPack>(pack->ConvertToGiftPack()),
                               .price = Products::PriceOf(pack->productId),
                               .end = offer->expiredAt,
                               .onTap = opens(UIDialogName::PopupPersonalOffer, offer)});
        }
    if (shop.shopDungeonPersonalCustom)
        for (const auto& [number, offer] : shop.shopDungeonPersonalCustom->listCustomOfferPack) {
            const auto* pack = GameConfigManager::ConfigCustomOfferDungeon->GetConfigByPackId(number);
            if (pack && offer && !offer->bought && offer->expiredAt >= now)
                all.push_back({.title = Translate(pack->title),
                               .icon = pack->icon,
                               .price = Products::PriceOf(pack->catalogId),
                               .end = offer->expiredAt,
                               .onTap = opens(UIDialogName::PopupDungeonCustomOffer)});
        }
    if (const auto& offer = shop.shopLoginOffer; offer && offer->expiredAt > now)
        all.push_back({.title = Translate("UI_LOGIN_OFFER_DESC"),
                       .icon = "icon_gift",
                       .price = Translate("UI_SHOW"),
                       .end = offer->expiredAt,
                       .onTap = opens(UIDialogName::PopupLoginPackOffer, false)});
    return all;
}

std::optional<DateTime> PopupOffers::End(const ClientDataPlayer& me) {
    const auto offers = Running(me);
    return offers.empty() ? std::nullopt : std::optional(offers.back().end);
}

static constexpr std::string_view kChanges[] = {MessageType::OnBuyFromMerchant,
                                                MessageType::OnUpdatePopupMerchant};

void PopupOffers::Shown() {
    for (std::string_view message : kChanges) Messages::Listen<&PopupOffers::Refresh>(message, this);
    Refresh();
}
void PopupOffers::Hidden() {
    for (std::string_view message : kChanges) Messages::StopListening<&PopupOffers::Refresh>(message, this);
}

void PopupOffers::Refresh() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const auto offers = me ? Running(*me) : std::vector<OfferCard::Offer>();
    Rows(pnlContent, offers.size(), [&](int i, OfferCard& card) { card.Show(offers[i]); });
    if (offers.empty() && !useMockupData) CloseDialog();
}

}  // namespace talvenor
