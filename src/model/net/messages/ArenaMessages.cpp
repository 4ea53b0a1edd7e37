/*
 * Describes the messages of the arena, the tournament and the grand tournament, with member
 * numbers that start at 0 in each type. The same member can have different numbers in different
 * messages, so a list must not be copied from one to another unchecked. The headers of the battle
 * types and of GiftPack are included here because the message header merely declares some of them.
 */
#include "model/net/messages/ArenaMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/items/GiftPack.h"

namespace talvenor {

// The two revenge members take 4 and 5, so opponentFrame is 6 here, but 4 in
// TournamentBeginRequest.
DESCRIBE(ArenaBeginRequest,
         Member<&Self::opponentId>(0),
         Member<&Self::opponentName>(1),
         Member<&Self::opponentLevel>(2),
         Member<&Self::opponentAvatar>(3),
         Member<&Self::isRevenge>(4),
         Member<&Self::battleId>(5),
         Member<&Self::opponentFrame>(6));
DESCRIBE(ArenaBeginResponse, Member<&Self::freeTicketUsed>(0));
// One pair of statistics lists is enough, since an arena battle has one team on each side.
DESCRIBE(ArenaCompletedRequest,
         Member<&Self::result>(0),
         Member<&Self::playerStatistics>(1),
         Member<&Self::opponentStatistics>(2));
// Reports the new LP and the change for both sides, whereas the tournament's answer reports TP for
// the player alone.
DESCRIBE(ArenaCompletedResponse,
         Member<&Self::battleResult>(0),
         Member<&Self::giftPack>(1),
         Member<&Self::playerNewLP>(2),
         Member<&Self::playerLPChanged>(3),
         Member<&Self::opponentNewLP>(4),
         Member<&Self::opponentLPChanged>(5),
         Member<&Self::battleId>(6));
DESCRIBE(ArenaBuyTicketRequest, Member<&Self::countTicket>(0));
DESCRIBE(ArenaBuyTicketResponse, Member<&Self::giftPack>(0));
DESCRIBE(ArenaActiveRankRequest);
DESCRIBE(ArenaActiveRankResponse);
DESCRIBE(TournamentBeginRequest,
         Member<&Self::opponentId>(0),
         Member<&Self::opponentName>(1),
         Member<&Self::opponentLevel>(2),
         Member<&Self::opponentAvatar>(3),
         Member<&Self::opponentFrame>(4));
// The battle ids are handed out at the start, while the arena sends its battleId with the result.
DESCRIBE(TournamentBeginResponse, Member<&Self::freeTicketUsed>(0), Member<&Self::tournamentBattleId>(1));
// Player and opponent take turns: team n has its player's list at 2n - 1 and its opponent's at 2n.
// For team 3 these are 5 and 6.
DESCRIBE(TournamentCompletedRequest,
         Member<&Self::result>(0),
         Member<&Self::playerStatisticsTeam1>(1),
         Member<&Self::opponentStatisticsTeam1>(2),
         Member<&Self::playerStatisticsTeam2>(3),
         Member<&Self::opponentStatisticsTeam2>(4),
         Member<&Self::playerStatisticsTeam3>(5),
         Member<&Self::opponentStatisticsTeam3>(6));
DESCRIBE(TournamentCompletedResponse,
         Member<&Self::battleResult>(0),
         Member<&Self::playerNewTP>(1),
         Member<&Self::playerTPChanged>(2));
DESCRIBE(TournamentBuyTicketRequest);
DESCRIBE(TournamentBuyTicketResponse, Member<&Self::giftPack>(0));
DESCRIBE(TournamentActiveRequest);
DESCRIBE(TournamentActiveResponse);
DESCRIBE(TournamentClaimCoinRequest);
DESCRIBE(TournamentClaimCoinResponse, Member<&Self::giftPack>(0));
DESCRIBE(TournamentGetBotTeamRequest, Member<&Self::idxRank>(0));
DESCRIBE(TournamentGetBotTeamResponse, Member<&Self::opponentTeam>(0));
// Here match and phase are 1 and 2, as in the report request below, but number 0 is the region
// there replaced by the season.
DESCRIBE(GrandTournamentBetRequest,
         Member<&Self::region>(0),
         Member<&Self::match>(1),
         Member<&Self::phase>(2),
         Member<&Self::idx>(3));
DESCRIBE(GrandTournamentBetResponse);
DESCRIBE(GrandTournamentViewBetReportRequest,
         Member<&Self::season>(0),
         Member<&Self::match>(1),
         Member<&Self::phase>(2));
DESCRIBE(GrandTournamentViewBetReportResponse);

}  // namespace talvenor
