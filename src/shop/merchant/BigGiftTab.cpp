#include "shop/merchant/BigGiftTab.h"

#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "model/data/ClientDataPlayer.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopOffers.h"
#include "platform/Products.h"

namespace talvenor {

DESCRIBE(BigGiftTab, Extends<OfferSection>(), MEMBERS(gift));

namespace {

struct GiftKind {
    std::shared_ptr<FirstPurchaseOffer> KeyBigOffer::*record;
    const char *bundle, *title, *text;
};
constexpr GiftKind kKinds[] = {
    {&KeyBigOffer::firstPurchase, "FIRST_PURCHASE", "UI_FIRST_PURCHASE", "UI_FIRST_PURCHASE"},
    {&KeyBigOffer::giftOfSaint, "GIFT_OF_SAINT", "UI_GIFT_OF_SAINT", "UI_GIFT_OF_SAINT_DES"},
    {&KeyBigOffer::miracleGift, "MIRACLE_GIFT", "UI_MIRACLE_GIFT", "UI_MIRACLE_GIFT_DES"},
    {&KeyBigOffer::fortuneGift, "FORTUNE_GIFT", "UI_FORTUNE_GIFT", "UI_FORTUNE_GIFT_DES"}};

const GiftKind& KindOf(BigGift gift) { return kKinds[static_cast<int>(gift)]; }
FirstPurchaseOffer RecordOf(BigGift gift, const ClientDataPlayer& me) {
    return OrEmpty(me.Data.KeyBigOffer.*KindOf(gift).record);
}

}  // namespace

bool BigGiftTab::IsOffered(const ClientDataPlayer& me) const {
    const FirstPurchaseOffer record = RecordOf(gift, me);
    return record.canActive && !record.IsClaimed();
}
bool BigGiftTab::HasNotice(const ClientDataPlayer& me) const {
    const FirstPurchaseOffer record = RecordOf(gift, me);
    return (record.IsActive() && !record.IsClaimed()) || (record.canActive && !record.seem);
}

void BigGiftTab::Draw(const ClientDataPlayer& me) {
    const GiftKind& kind = KindOf(gift);
    const FirstPurchaseOffer record = RecordOf(gift, me);
    TextTitle->SetText(Translate(kind.title));
    ShowNote(Format(Translate(kind.text), Products::PriceOf("com.orlent.talvenor.limit_offer_9999"),
                    me.Statistic.SpendMoney));
    const bool canCollect = record.IsActive() && !record.IsClaimed();
    ShowCards({{.reward = Products::ContentsOf(kind.bundle),
                .price = canCollect ? Translate("UI_COLLECT") : "",
                .isOpen = canCollect,
                .hasNotice = true,
                .onTap = [this] {
                    claim_.Send(ClaimBigOfferRequest{.type = static_cast<int>(gift)}, [] { Redraw(); });
                }}});
}

void BigGiftTab::Seen(const ClientDataPlayer& me) {
    const FirstPurchaseOffer record = RecordOf(gift, me);
    if (record.canActive && !record.seem)
        ServerAPINetwork::Instance().SendMessage(SeeEventMessage{.type = static_cast<int>(gift)});
}

}  // namespace talvenor
