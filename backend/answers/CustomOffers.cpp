#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "Schedule.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigCustomOffer.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/SpenderTier.h"

// Packs that players put together themselves: of the day, week and month, of an event, and after the dungeon.

namespace talvenor::backend {
namespace {

using Tables = GameConfigManager;
using Entity = SyncEntityName;
using Offer = PFShopCustomOffer;
using Offers = Map<int, std::shared_ptr<Offer>>;
using Record = ConfigCustomOfferRecord;

enum { DAILY, WEEKLY, MONTHLY, EVENT };

const ConfigCustomOffer& TableOf(int type) {
    switch (type) {
        case DAILY:
            return *Tables::ConfigCustomOfferDaily;
        case WEEKLY:
            return *Tables::ConfigCustomOfferWeekly;
        case MONTHLY:
            return *Tables::ConfigCustomOfferMonthly;
        default:
            return *Tables::ConfigCustomOfferEvent;
    }
}
CustomItems ChoicesOf(int type, int pack, int stage) {
    switch (type) {
        case WEEKLY:
            return Tables::ConfigCustomItemBundleWeekly->GetListCustomItem(pack, stage);
        case MONTHLY:
            return Tables::ConfigCustomItemBundleMonthly->GetListCustomItem(pack, stage);
        case EVENT:
            return Tables::ConfigCustomItemBundleEvent->GetListCustomItem(pack, stage);
        default:
            return kEmpty;
    }
}

void Add(Offer& offer, const Text& item, int quantity) {
    offer.itemRewards.push_back(std::make_shared<CustomItemReward>(CustomItemReward{item, quantity}));
}
/// Returns an offer with empty places for the player's choice.
std::shared_ptr<Offer> MakeUnfilledOffer(const Record& record) {
    auto offer = OfferOf(record);
    offer->itemRewards.pop_back();
    for (int i = 0; i < record.numItemReward; ++i) Add(*offer, Text(), 0);
    return offer;
}
/// Returns true if the item belongs to the pack, whatever the player chooses.
bool IsFixed(const std::shared_ptr<CustomItemReward>& item) {
    return item->itemId == "GE" || item->itemId == "vipExp";
}
/// Returns all packs of a type that are offered to a player at this stage. Those of `former` that the player
/// hasn't bought keep his choice, because he may be paying for it at this moment.
Offers AllOf(int type, int stage, const Offers& former = kEmpty) {
    Offers offers = kEmpty;
    for (const Record* record : TableOf(type).Records()) {
        if (record->unlockAt > stage) continue;
        auto& items = (offers[record->pack] = MakeUnfilledOffer(*record))->itemRewards;
        const auto old = former.Get(record->pack);
        if (!old || old->numAvailable < 1 || old->itemRewards.size() != items.size()) continue;
        for (size_t place = 0; place < items.size(); ++place)
            if (!IsFixed(items[place])) items[place] = old->itemRewards[place];
    }
    return offers;
}

/// Returns the fixed daily offers and some random ones. A refresh replaces those of `former` by others, but
/// sold-out ones stay. The keys are the pack numbers, by which cards look them up.
Offers DailyOnes(int stage, const Offers& former = kEmpty) {
    constexpr int kDrawn = 3;
    const auto& table = *Tables::ConfigCustomOfferDaily;
    Offers offers = kEmpty;
    List<Text> shown = kEmpty;
    int missing = kDrawn;
    for (const auto& [pack, offer] : former) {
        const Record* record = table.GetRecordByIndex(pack);
        if (!record) continue;
        shown.push_back(record->itemId);
        if (!record->defaultItem && offer->numAvailable > 0) continue;
        offers[pack] = offer;
        if (!record->defaultItem) --missing;
    }
    const auto add = [&](const Offers& more) {
        for (const auto& [place, offer] : more)
            for (const Record* record : table.Records())
                if (record->catalogId == offer->catalogId && !offers.Contains(record->pack))
                    offers[record->pack] = offer;
    };
    add(table.GetDefaultItemOffers());
    if (missing > 0) add(table.GetRandomItemRefreshOffers(shown, stage, missing));
    return offers;
}

/// Calls `change` with the offers of a type, and saves them.
template <class Change>
void Edit(StoredPlayer& player, int type, const Change& change) {
    if (type == EVENT) {
        auto event = player.Section<EventCustomBundle>();
        change(event.eventOffers);
        return player.SetSection(event);
    }
    player.Edit<ShopCustomOffer>([&](auto& shop) {
        change(type == DAILY ? shop.dailyOffers : type == WEEKLY ? shop.weeklyOffers : shop.monthlyOffers);
    });
}

/// Fills an offer with the player's choice. The client may name a row that belongs to another pack's slot, so
/// only the item and its amount are compared.
template <class Table>
void Choose(Offer& offer, const CustomItems& choices, const Table& table, const List<int>& rows) {
    if (offer.numAvailable < 1) throw Refusal{Error::CUSTOM_OFFER_LIMITED};
    if (rows.Count() != choices.Count()) throw Refusal{Error::CUSTOM_OFFER_SLOT_INVALID};
    std::erase_if(offer.itemRewards, [](const auto& item) { return !IsFixed(item); });
    int place = 0;
    for (const auto& [slot, items] : choices) {
        const auto* row = table.GetRecordByIndex(rows[place++]);
        if (!row) throw Refusal{Error::CUSTOM_OFFER_CONF_ID_NOT_FOUND};
        const bool isThere = std::ranges::any_of(items, [&](const CustomItemReward& item) {
            return item.itemId == row->itemId && item.quantity == row->quantity;
        });
        if (!isThere) throw Refusal{Error::CUSTOM_OFFER_SLOT_REWARD_INVALID};
        Add(offer, row->itemId, row->quantity);
    }
}

/// Sells an offer. Since it is paid for, places that are still empty get their first item.
std::shared_ptr<GiftPack> Sell(StoredPlayer& player, Offer& offer, const Record& record,
                               const CustomItems& choices, bool isFree = false) {
    if (!isFree)
        RedeemReceipt(player, record.catalogId);
    else if (offer.numAvailable < 1)
        throw Refusal{Error::CUSTOM_OFFER_LIMITED};
    auto choice = choices.begin();
    for (auto& item : offer.itemRewards) {
        if (IsFixed(item) || choice == choices.end()) continue;
        const auto& [slot, items] = *choice;
        ++choice;
        if (item->itemId.empty() && !items.empty()) *item = items.front();
    }
    offer.numAvailable = std::max(0, offer.numAvailable - 1);
    return Give(player, *GameShareUtils::ConvertCustomItemToGiftPack(offer.itemRewards));
}

// --- Daily, weekly, monthly and event offers

ClaimCustomOfferResponse Claim(StoredPlayer& player, const ClaimCustomOfferRequest& request) {
    const Record* record = TableOf(request.type).GetRecordByIndex(request.pack);
    if (!record) throw Refusal{Error::CUSTOM_OFFER_PACK_NOT_FOUND};
    const bool isFree = request.type == EVENT && request.pack == 1;
    ClaimCustomOfferResponse answer;
    Edit(player, request.type, [&](Offers& offers) {
        auto& offer = offers[request.pack];
        if (!offer && isFree) throw Refusal{Error::CUSTOM_OFFER_PACK_NOT_FOUND};
        const auto paid = offer                   ? offer  // null if its time is over
                          : request.type == DAILY ? OfferOf(*record)
                                                  : MakeUnfilledOffer(*record);
        answer.reward = Sell(player, *paid, *record,
                             ChoicesOf(request.type, request.pack, player.Statistic("stage")), isFree);
        if (!offer) offers.Remove(request.pack);
    });
    return answer;
}

SelectItemCustomOfferResponse Select(StoredPlayer& player, const SelectItemCustomOfferRequest& request) {
    const ConfigCustomItemBundle* tables[] = {nullptr, &*Tables::ConfigCustomItemBundleWeekly,
                                              &*Tables::ConfigCustomItemBundleMonthly,
                                              &*Tables::ConfigCustomItemBundleEvent};
    Edit(player, request.type, [&](Offers& offers) {
        const auto* offer = offers.Find(request.pack);
        if (!offer || !*offer) throw Refusal{Error::CUSTOM_OFFER_PACK_NOT_FOUND};
        Choose(**offer, ChoicesOf(request.type, request.pack, player.Statistic("stage")),
               *tables[request.type], request.listConfigId);
    });
    return {};
}

RefreshCustomDailyOfferResponse RefreshDaily(StoredPlayer& player, const RefreshCustomDailyOfferRequest&) {
    auto shop = player.Section<ShopCustomOffer>();
    if (shop.countRefreshDailyOffer < 1) throw Refusal{Error::CUSTOM_OFFER_DAILY_REFRESH_LIMITED};
    --shop.countRefreshDailyOffer;
    shop.dailyOffers = DailyOnes(player.Statistic("stage"), shop.dailyOffers);
    player.SetSection(shop);
    return {.newOffers = shop.dailyOffers};
}

// --- After the dungeon

CustomItems DungeonChoices(int pack, int stage) {
    return Tables::ConfigCustomItemBundleDungeon->GetListCustomItem(ToString(static_cast<SpenderTier>(pack)),
                                                                    stage);
}

SelectItemCustomDungeonOfferResponse SelectInDungeon(StoredPlayer& player,
                                                     const SelectItemCustomDungeonOfferRequest& request) {
    player.Edit<ShopDungeonPersonalCustom>([&](auto& shop) {
        const auto offer = shop.listCustomOfferPack.Get(request.pack);
        if (!offer || !offer->customOfferPack) throw Refusal{Error::CUSTOM_OFFER_PACK_NOT_FOUND};
        Choose(*offer->customOfferPack, DungeonChoices(request.pack, player.Statistic("stage")),
               *Tables::ConfigCustomItemBundleDungeon, request.listConfigId);
    });
    return {};
}

ClaimCustomDungeonOfferResponse ClaimInDungeon(StoredPlayer& player,
                                               const ClaimCustomDungeonOfferRequest& request) {
    const Record* record = Tables::ConfigCustomOfferDungeon->GetConfigByPackId(request.pack);
    if (!record) throw Refusal{Error::CUSTOM_OFFER_PACK_NOT_FOUND};
    auto shop = player.Section<ShopDungeonPersonalCustom>();
    const auto offer = shop.listCustomOfferPack.Get(request.pack);
    const auto paid = offer && offer->customOfferPack ? offer->customOfferPack : MakeUnfilledOffer(*record);
    const auto reward = Sell(player, *paid, *record, DungeonChoices(request.pack, player.Statistic("stage")));
    if (offer) {
        offer->bought = true;
        offer->expiredAt = UtcTime::Now();
    }
    player.SetSection(shop);
    return {.reward = reward};
}

const Answers answers(Claim, Select, RefreshDaily, SelectInDungeon, ClaimInDungeon);

/// After a finished run through the dungeon the player is offered a pack that fits what he usually spends.
const ActionCounter afterTheDungeon([](StoredPlayer& player, ActionName action, int) {
    if (action != "DUNGEON_COMPLETED") return;
    const int pack = static_cast<int>(SpenderTierOf(player.Statistic("spend")));
    const Record* record = Tables::ConfigCustomOfferDungeon->GetConfigByPackId(pack);
    auto shop = player.Section<ShopDungeonPersonalCustom>();
    if (!record || record->unlockAt > player.Statistic("stage") || shop.HasAnyActive()) return;
    shop.isFirstInit = true;
    shop.listCustomOfferPack = kEmpty;
    auto& offer = shop.listCustomOfferPack[pack] = std::make_shared<ShopDungeonCustomOffer>();
    offer->customOfferPack = MakeUnfilledOffer(*record);
    offer->expiredAt = UtcTime::Now().AddDays(1);
    player.SetSection(shop);
});

// --- New offers

const PeriodicUpdate daily("daily choices", DayOf, [](StoredPlayer& player) {
    constexpr int kRefreshes = 3;
    player.Edit<ShopCustomOffer>([&](auto& shop) {
        shop.dailyOffers = DailyOnes(player.Statistic("stage"));
        shop.countRefreshDailyOffer = kRefreshes;
        shop.timeResetDailyOffer = UtcTime::Tomorrow();
    });
});
const PeriodicUpdate weekly("weekly choices", WeekOf, [](StoredPlayer& player) {
    player.Edit<ShopCustomOffer>([&](auto& shop) {
        shop.weeklyOffers = AllOf(WEEKLY, player.Statistic("stage"), shop.weeklyOffers);
        shop.timeResetWeeklyOffer = UtcTime::NextMonday();
    });
});
const PeriodicUpdate monthly("monthly choices", MonthOf, [](StoredPlayer& player) {
    player.Edit<ShopCustomOffer>([&](auto& shop) {
        shop.monthlyOffers = AllOf(MONTHLY, player.Statistic("stage"), shop.monthlyOffers);
        shop.timeResetMonthlyOffer = UtcTime::NextMonth();
    });
});
/// Adds the offers when the event begins, because its record starts without any.
const ChangeHandler event([](const StoredPlayer& before, StoredPlayer& player) {
    constexpr int kEvent = Entity::EVENT_CUSTOM_BUNDLE;
    if (player.sections.Get(kEvent) != before.sections.Get(kEvent) &&
        Schedule::WindowOf(GameEventType::Custom_Bundle, UtcTime::Now()))
        Edit(player, EVENT, [&](Offers& offers) {
            if (offers.empty()) offers = AllOf(EVENT, player.Statistic("stage"));
        });
});

}  // namespace
}  // namespace talvenor::backend
