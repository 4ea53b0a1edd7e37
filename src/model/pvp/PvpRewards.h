#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/List.h"

namespace talvenor {

/// The free arena tickets that the player has used, and a count of fortune chests.
struct ArenaReward {
    DateTime lastTimeUsedArenaTicket;
    int freeArenaTicketUsed = 0;  // on the day of the last use
    int countFortuneChest = 0;

    int FreeTicketsUsedToday() const;
    int FreeTicketsLeftToday(int vipLevel) const;
    bool HasFreeTicket(int vipLevel) const { return FreeTicketsLeftToday(vipLevel) > 0; }
};

struct TournamentReward {
    DateTime lastTimeUsedTournamentTicket;
    int freeTournamentTicketUsed = 0;          // on the day of the last use
    DateTime lastTimeCumulativeGladiatorCoin;  // the coins are counted up to then
    int cumulativeGladiatorCoin = 0;

    int FreeTicketsUsedToday() const;
    int FreeTicketsLeftToday(int vipLevel) const;
    bool HasFreeTicket(int vipLevel) const { return FreeTicketsLeftToday(vipLevel) > 0; }
};

/// Indices of the milestones that the player has claimed, by board.
struct HallOfFameReward {
    List<int> elfClaimed, undeadClaimed, goblinClaimed, humanClaimed, beastClaimed;
    List<int> campainClaimed, towerClaimed;
};

}  // namespace talvenor
