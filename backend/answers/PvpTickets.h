#pragma once

#include "Owned.h"
#include "foundation/UtcTime.h"
#include "model/pvp/PvpRewards.h"

namespace talvenor::backend {

/// Takes a ticket of the arena or the tournament, free ones first. Returns how many free ones are used today.
template <class Tickets>
int TakeTicket(StoredPlayer& player, int Tickets::*freeUsed, DateTime Tickets::*lastUse,
               std::string_view itemId, int error) {
    auto tickets = player.Section<Tickets>();
    const bool isFree = tickets.HasFreeTicket(player.Statistic("vipLevel"));
    if (!isFree) Use(player, itemId, 1, error);
    tickets.*freeUsed = tickets.FreeTicketsUsedToday() + isFree;
    tickets.*lastUse = UtcTime::Now();
    player.SetSection(tickets);
    return tickets.*freeUsed;
}

}  // namespace talvenor::backend
