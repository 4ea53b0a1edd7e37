#include "model/pvp/PvpRewards.h"

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(ArenaReward,
         Member<&Self::lastTimeUsedArenaTicket>(0, "0"),
         Member<&Self::freeArenaTicketUsed>(1, "1"),
         Member<&Self::countFortuneChest>(2, "2"));
DESCRIBE(TournamentReward,
         Member<&Self::lastTimeUsedTournamentTicket>(0, "0"),
         Member<&Self::freeTournamentTicketUsed>(1, "1"),
         Member<&Self::lastTimeCumulativeGladiatorCoin>(2, "2"),
         Member<&Self::cumulativeGladiatorCoin>(3, "3"));
DESCRIBE(HallOfFameReward,
         Member<&Self::elfClaimed>(0, "0"),
         Member<&Self::undeadClaimed>(1, "1"),
         Member<&Self::goblinClaimed>(2, "2"),
         Member<&Self::humanClaimed>(3, "3"),
         Member<&Self::beastClaimed>(4, "4"),
         Member<&Self::campainClaimed>(5, "5"),
         Member<&Self::towerClaimed>(6, "6"));

int ArenaReward::FreeTicketsUsedToday() const {
    return lastTimeUsedArenaTicket < UtcTime::ToDay() ? 0 : freeArenaTicketUsed;
}
int TournamentReward::FreeTicketsUsedToday() const {
    return lastTimeUsedTournamentTicket < UtcTime::ToDay() ? 0 : freeTournamentTicketUsed;
}

}  // namespace talvenor
