#include <algorithm>

#include "Answers.h"
#include "Bundles.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "SendMail.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigMonthlyCard.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopPacks.h"

// Cards that bring gems on thirty days, by mail. The first comes at once.

namespace talvenor::backend {
namespace {

constexpr int kEntity = SyncEntityName::MONTHLY_CARDS;

/// Returns the last day that a card pays for. Clients count the days until the day before its end, and show
/// none for the last one.
DateTime LastDayOf(const MonthlyCardReward& card) { return card.ExpiredAt.AddDays(-2); }

/// Mails all gems that are due, also for days on which the player was away, because he has paid for them.
void MailGems(StoredPlayer& player) {
    if (!player.sections.Contains(kEntity)) return;
    const auto cards = player.Section<MonthlyCardRewards>();
    const DateTime now = UtcTime::Now();
    for (const auto& card : cards.BoughtCards) {
        const auto* config = GameConfigManager::ConfigMonthlyCard->GetConfigRecordById(card->Id);
        // If the clock was ahead, the card goes on now, with the days that it had left then.
        const int ahead = std::max(UtcTime::FindDiffDays(now, card->LastClaimedAt), 0);
        card->LastClaimedAt = card->LastClaimedAt.AddDays(-ahead);
        card->ExpiredAt = card->ExpiredAt.AddDays(-ahead);
        const int due = UtcTime::FindDiffDays(card->LastClaimedAt, std::min(now, LastDayOf(*card)));
        if (!config || due < 1) continue;
        GiftPack mail;
        for (int i = 0; i < due; ++i) mail.AddGiftPack(Bundle(config->dailyReward));
        mail.Name = Bundle(config->firstReward).Name;
        mail.Description = "UI_MONTHLY_CARD_GEMS";
        mail.Expiration = now.AddDays(kDaysOfPaidMail);
        SendMail(player, std::move(mail));
        card->LastClaimedAt = std::min(now, LastDayOf(*card));  // or else a new card would skip today
        if (card->sendRemind || UtcTime::FindDiffDays(now, LastDayOf(*card)) != 1) continue;
        card->sendRemind = 1;
        SendMail(player, PrivateMail{.title = config->remindMailTitle,
                                     .body = config->remindMailDesc,
                                     .type = MailType::GRAND_TOURNAMENT});
    }
    player.SetSection(cards);
}
const PeriodicUpdate daily("monthly cards", DayOf, MailGems);

/// Hands out a monthly card. If the player already has one of the same kind, its days are added.
ClaimMonthlyCardResponse Claim(StoredPlayer& player, const ClaimMonthlyCardRequest& request) {
    const auto* config =
        GameConfigManager::ConfigMonthlyCard->GetConfigByFirstRewardCatalog(request.productId);
    if (!config) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    RedeemReceipt(player, request.productId);
    auto cards = player.Section<MonthlyCardRewards>();
    auto card = FindBy(cards.BoughtCards, &MonthlyCardReward::Id, config->id);
    if (!card) {
        card = std::make_shared<MonthlyCardReward>(MonthlyCardReward{.Id = config->id});
        cards.BoughtCards.push_back(card);
    }
    const DateTime now = UtcTime::Now();
    card->ExpiredAt = std::max(card->ExpiredAt, now.AddDays(1)).AddDays(MonthlyCardRewards::kDays);
    card->LastClaimedAt = std::max(card->LastClaimedAt, now.AddDays(-1));
    card->sendRemind = 0;
    player.SetSection(cards);
    MailGems(player);
    if (config->alias == ConfigMonthlyCard::kReduced)
        player.Edit<ComebackLoginReward>([](auto& comeback) { comeback.boughtOfferPack = true; });
    return {.reward = Give(player, Bundle(config->firstReward))};
}

/// Notes that the player has bought the small card at the lower price for players who have come back. He can
/// do that once.
MarkAsBoughtMonthlyOfferPackResponse MarkAsBought(StoredPlayer& player,
                                                  const MarkAsBoughtMonthlyOfferPackRequest&) {
    player.Edit<ComebackLoginReward>([&](auto& comeback) {
        if (comeback.EventConcludeAt <= UtcTime::Now()) throw Refusal{Error::COMEBACK_LOGIN_INACTIVE};
        comeback.boughtOfferPack = true;
    });
    return {};
}

const Answers answers(Claim, MarkAsBought);

}  // namespace
}  // namespace talvenor::backend
