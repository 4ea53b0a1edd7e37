#include "pvp/PvpRewards.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ArenaReward, Member<&ArenaReward::lastTimeUsedArenaTicket>(0, "0"),
         Member<&ArenaReward::freeArenaTicketUsed>(1, "1"), Member<&ArenaReward::countFortuneChest>(2, "2"));
DESCRIBE(TournamentReward, Member<&TournamentReward::lastTimeUsedTournamentTicket>(0, "0"),
         Member<&TournamentReward::freeTournamentTicketUsed>(1, "1"),
         Member<&TournamentReward::lastTimeCumulativeGladiatorCoin>(2, "2"),
         Member<&TournamentReward::cumulativeGladiatorCoin>(3, "3"));
DESCRIBE(HallOfFameReward, Member<&HallOfFameReward::elfClaimed>(0, "0"),
         Member<&HallOfFameReward::undeadClaimed>(1, "1"), Member<&HallOfFameReward::goblinClaimed>(2, "2"),
         Member<&HallOfFameReward::humanClaimed>(3, "3"), Member<&HallOfFameReward::beastClaimed>(4, "4"),
         Member<&HallOfFameReward::campainClaimed>(5, "5"), Member<&HallOfFameReward::towerClaimed>(6, "6"));

}  // namespace talvenor
