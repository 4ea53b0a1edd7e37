#include "shop/CustomOfferCard.h"

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/values/OrEmpty.h"
#include "items/PopupSelectItem.h"
#include "model/config/ConfigCustomOffer.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/shop/ShopOffers.h"
#include "platform/Products.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/Purchase.h"
#include "ui/UIManager.h"

namespace talvenor {

OfferCard::Offer CustomOfferCard::Make() const {
    List<std::shared_ptr<CustomItemReward>> filled = kEmpty;
    for (const auto& item : offer->itemRewards)
        if (!item->itemId.empty()) filled.push_back(item);
    const int emptySlots = offer->itemRewards.Count() - filled.Count();
    const bool isChosen = emptySlots == 0, isOpen = offer->numAvailable > 0;
    const auto reward = GameShareUtils::ConvertCustomItemToGiftPack(filled);
    const auto shown = std::make_shared<GiftPack>(OrEmpty(reward));
    shown->PrimitiveInts.Remove("vipExp");
    const std::string price =
        claimFree ? Translate("UI_FREE") : Products::PriceOf(record->catalogId, record->price);
    const std::function<void()> change =
        candidates ? [card = *this] { card.Choose(); } : std::function<void()>();
    return {.title = std::string(Trim(Translate(record->title, claimFree ? "" : price))),
            .note = (isChosen ? "" : price + " · ") +
                    Translate("UI_NAMED", Translate("UI_LIMIT"), offer->numAvailable),
            .icon = record->icon,
            .reward = shown,
            .emptySlots = emptySlots,
            .price = !isOpen    ? Translate("UI_SOLD_OUT")
                     : isChosen ? price
                                : Translate("UI_CUSTOMIZE"),
            .isOpen = isOpen,
            .isSoldOut = !isOpen,
            .hasNotice = static_cast<bool>(claimFree),
            .onTap =
                [card = *this, isChosen, reward] {
                    if (!isChosen) return card.Choose();
                    if (card.claimFree) return card.claimFree();
                    card.Buy(reward);
                },
            .onChange = isOpen && isChosen ? change : nullptr,
            .onSlot = isOpen ? change : nullptr};
}

void CustomOfferCard::Choose() const {
    if (!candidates) return;
    const auto slots = std::make_shared<PopupSelectItem::Slots>(kEmpty);
    for (const auto& item : offer->itemRewards)
        if (item->itemId != "GE" && item->itemId != "vipExp")
            slots->push_back({item->itemId, item->quantity});
    OpenDialog<PopupSelectItem>({.title = "UI_SPECIAL_BUNDLE",
                                 .firstIndex = 1,
                                 .listSlot = slots,
                                 .listItem = candidates(),
                                 .OnSelectCompleted = choose});
}

void CustomOfferCard::Buy(const std::shared_ptr<GiftPack>& reward) const {
    OpenDialog<PopupReviewPurchase>({.Title = Translate("UI_SPECIAL_BUNDLE"),
                                     .ProductId = record->catalogId,
                                     .MerchentItemId = record->pack,
                                     .Reward = reward,
                                     .Price = record->price,
                                     .OnBuyAction = [claim = claimPaid](const Text& product, int, bool) {
                                         Purchase::Buy(product, claim);
                                     }});
}

}  // namespace talvenor
