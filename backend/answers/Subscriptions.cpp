#include "Subscriptions.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

#include "Answers.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "SendMail.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/ConfigSubscription.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopPacks.h"

// Subscriptions aren't renewed here: each ends when its time is up, unless the player has bought more.

namespace talvenor::backend {
namespace {

std::optional<DateTime> Extended(DateTime end, std::string_view productId) {
    const auto* offer = GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(productId);
    const auto* other = GameConfigManager::configSubscription->GetConfigById(productId);
    const Text alias = offer ? offer->alias : other ? other->alias : "";
    constexpr std::pair<std::string_view, int> kMonths[] = {
        {"sub1m", 1}, {"sub3m", 3}, {"month_x1", 1}, {"month_x3", 3}, {"month_x6", 6}};
    if (alias == "sub1w") return end.AddDays(7);
    for (const auto& [name, months] : kMonths)
        if (alias == name) return end.AddMonths(months);
    return std::nullopt;
}

/// Returns the rewards that the table lists as "first" or "daily", `times` over.
GiftPack Rewards(std::string_view type, int times) {
    GiftPack mail{.Name = "UI_SUBSCRIPTION",
                  .Description = "UI_MAIL_SUBSCRIPTION_TEXT",
                  .Expiration = UtcTime::Now().AddDays(kDaysOfPaidMail)};
    for (const auto* row : GameConfigManager::configSubscriptionReward->GetConfigsByType(type))
        AddReward(mail, row->itemClass, times * std::atoi(row->value.c_str()));
    return mail;
}

const SavedKey kLastDay("subscriber's last day");

/// Mails a gift for each day, also for days on which the player was away, because he has paid for them.
void MailDailyGifts(StoredPlayer& player) {
    const auto pack = player.Section<ShopSubscription>();
    if (pack.LastPurchased == DateTime()) return;
    int& paid = player.session[kLastDay];
    const int before = std::max(paid, DayOf(pack.LastPurchased) - 1);
    const int last = std::min(DayOf(UtcTime::Now()), DayOf(pack.ExpiredAt) - 1);
    if (last <= before) return;
    paid = last;
    SendMail(player, Rewards("daily", last - before));
}

SubscriptionResponse Subscribe(StoredPlayer& player, const SubscriptionRequest& request) {
    auto pack = player.Section<ShopSubscription>();
    const DateTime now = UtcTime::Now();
    const auto end = Extended(std::max(now, pack.ExpiredAt), request.productId);
    if (!end) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    RedeemReceipt(player, request.productId);
    if (pack.LastPurchased == DateTime()) SendMail(player, Rewards("first", 1));
    player.SetSection(ShopSubscription{
        .productId = request.productId, .isSubscribe = true, .ExpiredAt = *end, .LastPurchased = now});
    MailDailyGifts(player);
    return {};
}

const Answers answers(Subscribe);

const PeriodicUpdate subscribers("subscribers", [](StoredPlayer& player) {
    MailDailyGifts(player);
    auto pack = player.Section<ShopSubscription>();
    if (!pack.isSubscribe || pack.ExpiredAt > UtcTime::Now()) return;
    pack.isSubscribe = false;
    player.SetSection(pack);
});

}  // namespace

void AddSubscriberBonus(GiftPack& reward, const StoredPlayer& player) {
    if (!player.Section<ShopSubscription>().IsSubscribed()) return;
    for (const auto* row : GameConfigManager::configSubscriptionReward->GetConfigsByType("share")) {
        const int64_t amount = reward.GetPrimitiveInt(std::string_view(row->itemClass).substr(0, 2));
        const int share = static_cast<int>(amount * std::atoi(row->value.c_str()) / 100);
        if (share > 0) reward.AddCurrencyUnstack(row->itemClass, share);
    }
}

}  // namespace talvenor::backend
