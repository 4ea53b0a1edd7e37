#include "shop/merchant/GemDeals.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/events/GameEventType.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"
#include "platform/Products.h"
#include "shop/PopupGemPackInfo.h"
#include "shop/Purchase.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(GemDeals, Extends<OfferSection>());

/// Returns true if there is a VIP gift to claim, because buying gems raises the VIP level.
bool GemDeals::HasNotice(const ClientDataPlayer& me) const { return me.Statistic.HasClaimableVipReward(); }

void GemDeals::Draw(const ClientDataPlayer& me) {
    const auto& table = *GameConfigManager::ConfigGemShop;
    const auto& sale = me.Data.KeyEventOffer.EventBlackFriday;
    const bool isReduced = sale && sale->IsActive();
    const bool isShared = me.IsJoinedClan() && ConfigEvent::IsEventActive(GameEventType::Clan_Gift);
    const GemShop shop = OrEmpty(me.Data.KeyShop.gemShop);
    TextTitle->SetText(Translate("UI_GEM_PACK"));
    ShowEnd(isReduced ? sale->endAt : DateTime(), "UI_EXPIRE_IN");
    std::vector<OfferCard::Offer> cards;
    for (const auto* pack : isReduced ? table.GetGemShopDiscountRecords() : table.GetGemShopRecords()) {
        const bool isX2 = !shop.IsBought(pack->id);
        const auto gems = std::make_shared<GiftPack>();
        gems->IncGem(pack->gemReward);
        cards.push_back({.title = Translate(pack->displayName),
                         .icon = (isShared ? "clan_gift_" : "") + pack->icon,
                         .badge = isX2 ? "x2" : "",
                         .reward = gems,
                         .price = Products::PriceOf(pack->productId),
                         .oldPrice = isReduced ? Products::PriceOf(pack->discountPackRelated) : "",
                         .onTap = [pack, isX2] {
                             OpenDialog<PopupGemPackInfo>(
                                 {.gemInfo = pack, .isX2Bonus = isX2, .OnBuyAction = [](const Text& product) {
                                      Purchase::Buy(
                                          product, Purchase::With(ClaimGemShopRequest{.productId = product}));
                                  }});
                         }});
    }
    ShowCards(cards);
}

}  // namespace talvenor
