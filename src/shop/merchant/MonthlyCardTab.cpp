#include "shop/merchant/MonthlyCardTab.h"

#include <algorithm>

#include "data/Me.h"
#include "data/PFCatalog.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigMonthlyCard.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopPacks.h"
#include "platform/Products.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Purchase.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(MonthlyCardTab, Extends<OfferSection>());

namespace {

constexpr std::string_view kSmall = ConfigMonthlyCard::kSmall, kReduced = ConfigMonthlyCard::kReduced,
                           kLarge = ConfigMonthlyCard::kLarge;

/// Returns a card, or null if the catalog doesn't have its rewards.
const ConfigMonthlyCardRecord* CardOf(std::string_view alias) {
    const auto* card = GameConfigManager::ConfigMonthlyCard->GetConfigRecordByAlias(alias);
    return card && PFCatalog::IsContainItem(card->firstReward) && PFCatalog::IsContainItem(card->dailyReward)
               ? card
               : nullptr;
}
/// Returns true if the player could still use the lower price for coming back.
bool HasComebackDiscount(const ClientDataPlayer& me) {
    const auto& comeback = me.Data.KeyReward.ComebackLoginReward;
    return me.IsComebackEventActive() && !comeback->boughtOfferPack;
}

}  // namespace

int MonthlyCardTab::RemainingDays(std::string_view alias, const ClientDataPlayer& me) {
    const auto* config = CardOf(alias);
    const auto& bought = me.Data.KeyReward.MonthlyCardRewards;
    if (!config || !bought) return 0;
    const auto card = FindBy(bought->BoughtCards, &MonthlyCardReward::Id, config->id);
    const DateTime now = UtcTime::Now();
    if (!card || card->ExpiredAt <= now) return 0;
    return std::max(0, UtcTime::FindDiffDays(now, card->ExpiredAt) - 1);
}

bool MonthlyCardTab::IsOffered(const ClientDataPlayer&) const { return CardOf(kSmall) || CardOf(kLarge); }

void MonthlyCardTab::Draw(const ClientDataPlayer& me) {
    TextTitle->SetText(Translate("UI_MONTHLY_CARD_OFFER"));
    const bool isReduced = IsPackActive(kReduced, me) || me.IsComebackEventActive();
    std::vector<OfferCard::Offer> cards;
    for (const auto* card : {CardOf(isReduced ? kReduced : kSmall), CardOf(kLarge)})
        if (card) cards.push_back(RenderCard(*card, me));
    ShowCards(cards);
}

OfferCard::Offer MonthlyCardTab::RenderCard(const ConfigMonthlyCardRecord& card, const ClientDataPlayer& me) {
    const std::string title = Translate(PFCatalog::FindCatalogItem(card.firstReward)->DisplayName);
    const auto atOnce = Products::ContentsOf(card.firstReward);
    const int daily = Products::ContentsOf(card.dailyReward)->GetPrimitiveInt("GE"),
              left = RemainingDays(card.alias, me);
    const std::string gain = Translate("UI_MONTHLY_CARD_GAIN", daily,
                                       atOnce->GetPrimitiveInt("GE") + MonthlyCardRewards::kDays * daily);
    const std::string status = left < 1 ? "<color=#808080>" + Translate("UI_INACTIVE")
                                        : "<color=#6bff73>" + Translate("UI_ACTIVE_DAYS", left);
    OfferCard::Offer offer{.title = title,
                           .note = gain + "\n" + status + "</color>",
                           .icon = card.alias == kLarge ? "monthly_card_luxury" : "monthly_card_basic",
                           .reward = atOnce,
                           .price = Products::PriceOf(card.firstReward),
                           .onTap = [this, title, gain, product = Text(card.firstReward), atOnce] {
                               OpenDialog<PopupReviewPurchase>(
                                   {.Title = title,
                                    .Description = gain,
                                    .ProductId = product,
                                    .Reward = atOnce,
                                    .OnBuyAction = [self = Ref(this)](const Text& product, int, bool) {
                                        if (self) self->OnBuy(product);
                                    }});
                           }};
    if (card.alias != kReduced) return offer;
    if (const auto* usual = CardOf(kSmall)) offer.oldPrice = Products::PriceOf(usual->firstReward);
    offer.isOpen = left < 1;
    if (!offer.isOpen)
        offer.price = Translate("UI_ALREADY_PURCHASED");
    else if (HasComebackDiscount(me))
        offer.end = me.Data.KeyReward.ComebackLoginReward->EventConcludeAt;
    return offer;
}

void MonthlyCardTab::OnBuy(const Text& productId) {
    const auto claim = Purchase::With(ClaimMonthlyCardRequest{.productId = productId});
    Purchase::Buy(productId, claim, [self = Ref(this), productId] {
        const auto* reduced = CardOf(kReduced);
        if (self && reduced && productId == reduced->firstReward && HasComebackDiscount(Me()))
            self->RequestMarkBoughtDiscount();
    });
}
void MonthlyCardTab::RequestMarkBoughtDiscount() {
    claim_.Send(MarkAsBoughtMonthlyOfferPackRequest{}, [] { Redraw(); });
}

}  // namespace talvenor
