#include "model/pvp/PvpRewards.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameFormula.h"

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

/// Returns the free tickets that a VIP level adds. The table has one number for both arena and tournament.
static int ExtraTickets(int vipLevel) {
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(vipLevel);
    return vip ? vip->freeArenaTicket : 0;
}
static bool IsToday(DateTime time) { return time.Date() == UtcTime::ToDay(); }

int ArenaReward::FreeTicketsUsedToday() const {
    return IsToday(lastTimeUsedArenaTicket) ? freeArenaTicketUsed : 0;
}
int ArenaReward::FreeTicketsLeftToday(int vipLevel) const {
    return std::max(GameFormula::FreeDailyArenaTicket + ExtraTickets(vipLevel) - FreeTicketsUsedToday(), 0);
}
int TournamentReward::FreeTicketsUsedToday() const {
    return IsToday(lastTimeUsedTournamentTicket) ? freeTournamentTicketUsed : 0;
}
int TournamentReward::FreeTicketsLeftToday(int vipLevel) const {
    return std::max(GameFormula::FreeDailyTournamentTicket + ExtraTickets(vipLevel) - FreeTicketsUsedToday(),
                    0);
}

}  // namespace talvenor
