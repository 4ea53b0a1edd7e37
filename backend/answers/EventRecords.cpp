#include "PeriodicUpdate.h"
#include "Schedule.h"
#include "SendMail.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/ConfigTheCollector.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/events/LostTreasureBoard.h"
#include "model/events/WorldBoss.h"
#include "model/shop/OfferEvents.h"

// The players' event records: they start with each window of an event, are reset daily, and end.

namespace talvenor::backend {
namespace {

using Tables = GameConfigManager;

// --- Rewards that were earned but not collected

GiftPack UnclaimedRewards(const EventModel&) { return {}; }

GiftPack UnclaimedRewards(const EventFortuneWheel& event) {
    GiftPack left{.Name = "UI_HUB_FORTUNE_WHEEL"};
    for (const auto* chest : Tables::ConfigWheelOfFortuneMilestoneReward->Records())
        if (event.progressPoint >= chest->milestone && !event.claimedChestId.Contains(chest->id))
            left.AddGiftPack(chest->GenerateGiftPack());
    return left;
}

GiftPack UnclaimedRewards(const EventTreasureHunter& event) {
    GiftPack left{.Name = "UI_COLLECTOR"};
    for (const auto* chest : Tables::ConfigTheCollector->Records())
        if (event.itemAccumulate >= chest->itemRequired && !event.listChestClaimed.Contains(chest->id))
            left.AddCustomRewards(chest->listRewards);
    return left;
}

/// Returns the rewards that were earned but not claimed. The last slot of a line also earns the line's
/// reward.
GiftPack UnclaimedRewards(const EventTheLostTreasure& event) {
    using Board = LostTreasureBoard;
    using Table = ConfigLostTreasure;
    GiftPack left{.Name = "UI_HUB_LOST_TREASURE"};
    const auto add = [&](const Table::Rewards* rewards) {
        if (rewards) left.AddCustomRewards(*rewards);
    };
    List<int> slots = event.listSlotClaimed;
    for (const auto* slot : Tables::ConfigLostTreasure->Records()) {
        if (slots.Contains(slot->idx) || event.questProgress.Get(slot->idx) < slot->valueRequired) continue;
        slots.push_back(slot->idx);
        add(Table::GetItemSlotReward(slot->idx));
    }
    for (int row = 1; row <= Board::kRows; ++row)
        if (Board::IsLineComplete(slots, Board::Row(row)) && !event.listHorizontalClaimed.Contains(row))
            add(Table::GetItemHorizontalReward(row));
    for (int column = 1; column <= Board::kColumns; ++column)
        if (Board::IsLineComplete(slots, Board::Column(column)) &&
            !event.listVerticalClaimed.Contains(column))
            add(Table::GetItemVerticalReward(column));
    if (slots.Count() >= Board::kSlots && !event.claimedFinalTreasure)
        left.AddCustomReward(Table::GetItemFinalReward());
    return left;
}

// --- Windows and days

template <class Event>
void Keep(StoredPlayer& player) {
    const SavedKey key = Schedule::WindowKeyOf(kSectionOf<Event>);
    auto event = player.Section<Event>();
    const int window = Schedule::WindowOf(*event.Type(), UtcTime::Now()), before = player.session.Get(key);
    if (!window && !before) return;
    event.OnDailyReset();
    if (window != before) {
        if (before) {
            MailUnclaimed(player, UnclaimedRewards(event));
            event.OnEndEvent();
        }
        if (window) event.OnInitEvent();
    }
    player.session[key] = window;
    player.SetSection(event);
}

const PeriodicUpdate records("events", DayOf, [](StoredPlayer& player) {
    PlayerRecords::ForEach<KeyEvent, EventModel>(
        [&]<class Place>(Place) { Keep<typename Place::Record>(player); });
});

}  // namespace

const PeriodicUpdate eventOfTheWeek("event of the week", DayOf, [](StoredPlayer& player) {
    AutoWeeklyEvent event;  // a new one, because the saved one may come from a clock that was ahead
    event.UpdateEvent();
    player.SetSection(event);
});

}  // namespace talvenor::backend
