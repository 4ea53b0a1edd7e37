#include "shop/subscription/SubscriptionTabComp.h"

#include "data/Me.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/io/Settings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/ConfigSubscription.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopPacks.h"
#include "platform/InAppStore.h"
#include "platform/Products.h"
#include "shop/OfferCard.h"
#include "shop/Purchase.h"

namespace talvenor {

DESCRIBE(SubscriptionSlotComp, MEMBERS(NumOfSlot, SlotDescription));
DESCRIBE(SubscriptionTabComp, Extends<OverPanel>(), Member<&Self::SlotContent>().Rows<SubscriptionSlotComp>(),
         Member<&Self::FooterContent>().Rows<OfferCard>(), MEMBERS(SubscribedTs, ManageSubs),
         Operation<&Self::OnClickedCancelSubsButton>());

namespace {

struct Offered {
    const char *product, *icon;
};
constexpr Offered kSubscriptions[] = {{"co.orlent.talvenor.sub1w", "subscription_1"},
                                      {"co.orlent.talvenor.sub1m", "subscription_3"},
                                      {"co.orlent.talvenor.sub3m", "subscription_6"}};

/// Returns the address where the phone's store lists subscriptions. It is empty on a computer, which has no
/// such store.
std::string StorePage() { return Settings::Get("linkSubscriptions"); }

/// Returns a title such as "For 3 Months". The length is the second word of the product's name, and is a text
/// key.
std::string TitleOf(const char* product) {
    const auto* record = GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(product);
    if (!record) return {};
    const std::string_view name = record->displayName;
    const size_t second = name.find(' ') + 1;
    return Translate(record->buttonTitleLocalize,
                     Translate(name.substr(second, name.find(' ', second) - second)));
}

}  // namespace

void SubscriptionTabComp::SetUpData() {
    const auto& perks = GameConfigManager::ConfigSubscriptionDetails->Records();
    Rows(SlotContent, perks.size(), [&](int i, SubscriptionSlotComp& row) {
        const auto& perk = *perks[i];
        row.NumOfSlot->SetText(std::to_string(perk.id));
        row.SlotDescription->SetText(perk.valuePercent == 0 ? Translate(perk.keyLocalize, perk.valueCount)
                                                            : Translate(perk.keyLocalize, perk.valuePercent));
    });

    const auto pack = Me().Data.KeyShop.subscriptionPack;
    const bool isSubscribed = pack && pack->isSubscribe;
    SubscribedTs->Owner().SetActive(isSubscribed);
    ManageSubs->SetActive(isSubscribed && !StorePage().empty());
    FooterContent->SetActive(!isSubscribed);
    if (isSubscribed)
        return SubscribedTs->SetText(Translate("UI_SUBSCRIBED_UNTIL", pack->ExpiredAt.Format("MM/dd/yyyy")));
    Rows(FooterContent, std::size(kSubscriptions), [&](int i, OfferCard& card) {
        const Offered& length = kSubscriptions[i];
        card.Show({.title = TitleOf(length.product),
                   .icon = length.icon,
                   .price = Products::PriceOf(length.product),
                   .onTap = [this, product = length.product] {
                       Purchase::Buy(product,
                                     Purchase::With(SubscriptionRequest{
                                         .productId = product,
                                         .isTrial = InAppStore::Instance()->HasFreeTrial(product)}),
                                     [this, visit = Visit()] {
                                         if (visit) SetUpData();
                                     });
                   }});
    });
}

void SubscriptionTabComp::OnClickedCancelSubsButton() { Window::OpenWebPage(StorePage()); }

}  // namespace talvenor
