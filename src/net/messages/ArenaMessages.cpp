/*
 * Describes the messages of the arena, the tournament and the grand tournament. Arena and
 * tournament battles follow the same path: a begin request names the opponent, and a completed
 * request brings the result with the statistics of both sides. The rest covers tickets,
 * activation, coins, bot teams and bets. Numbers count from 0 in each message, so a field that
 * several messages share may have a different number in each.
 */
#include "net/messages/ArenaMessages.h"

#include "battle/BattleStatisticsHeroData.h"
#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "shop/GiftPack.h"

namespace talvenor {

// opponentFrame has number 6, behind isRevenge and battleId, and doesn't follow opponentAvatar as
// it does in TournamentBeginRequest, where it is 4.
DESCRIBE(ArenaBeginRequest, Member<&ArenaBeginRequest::opponentId>(0),
         Member<&ArenaBeginRequest::opponentName>(1), Member<&ArenaBeginRequest::opponentLevel>(2),
         Member<&ArenaBeginRequest::opponentAvatar>(3), Member<&ArenaBeginRequest::isRevenge>(4),
         Member<&ArenaBeginRequest::battleId>(5), Member<&ArenaBeginRequest::opponentFrame>(6));
DESCRIBE(ArenaBeginResponse, Member<&ArenaBeginResponse::freeTicketUsed>(0));
DESCRIBE(ArenaCompletedRequest, Member<&ArenaCompletedRequest::result>(0),
         Member<&ArenaCompletedRequest::playerStatistics>(1),
         Member<&ArenaCompletedRequest::opponentStatistics>(2));
// Gives the new LP and the change for both sides, whereas the tournament's answer gives TP for the
// player alone.
DESCRIBE(ArenaCompletedResponse, Member<&ArenaCompletedResponse::battleResult>(0),
         Member<&ArenaCompletedResponse::giftPack>(1), Member<&ArenaCompletedResponse::playerNewLP>(2),
         Member<&ArenaCompletedResponse::playerLPChanged>(3),
         Member<&ArenaCompletedResponse::opponentNewLP>(4),
         Member<&ArenaCompletedResponse::opponentLPChanged>(5), Member<&ArenaCompletedResponse::battleId>(6));
DESCRIBE(ArenaBuyTicketRequest, Member<&ArenaBuyTicketRequest::countTicket>(0));
DESCRIBE(ArenaBuyTicketResponse, Member<&ArenaBuyTicketResponse::giftPack>(0));
DESCRIBE(ArenaActiveRankRequest);
DESCRIBE(ArenaActiveRankResponse);
DESCRIBE(TournamentBeginRequest, Member<&TournamentBeginRequest::opponentId>(0),
         Member<&TournamentBeginRequest::opponentName>(1), Member<&TournamentBeginRequest::opponentLevel>(2),
         Member<&TournamentBeginRequest::opponentAvatar>(3),
         Member<&TournamentBeginRequest::opponentFrame>(4));
// The battle's id arrives here, at the beginning; in the arena, battleId comes with the answer to
// the completed request.
DESCRIBE(TournamentBeginResponse, Member<&TournamentBeginResponse::freeTicketUsed>(0),
         Member<&TournamentBeginResponse::tournamentBattleId>(1));
// The statistics alternate between player and opponent, team by team: team n has 2n - 1 for the
// player and 2n for the opponent, so team 3 has 5 and 6.
DESCRIBE(TournamentCompletedRequest, Member<&TournamentCompletedRequest::result>(0),
         Member<&TournamentCompletedRequest::playerStatisticsTeam1>(1),
         Member<&TournamentCompletedRequest::opponentStatisticsTeam1>(2),
         Member<&TournamentCompletedRequest::playerStatisticsTeam2>(3),
         Member<&TournamentCompletedRequest::opponentStatisticsTeam2>(4),
         Member<&TournamentCompletedRequest::playerStatisticsTeam3>(5),
         Member<&TournamentCompletedRequest::opponentStatisticsTeam3>(6));
DESCRIBE(TournamentCompletedResponse, Member<&TournamentCompletedResponse::battleResult>(0),
         Member<&TournamentCompletedResponse::playerNewTP>(1),
         Member<&TournamentCompletedResponse::playerTPChanged>(2));
// Has no count, unlike ArenaBuyTicketRequest, so the request can't say how many tickets are
// wanted.
DESCRIBE(TournamentBuyTicketRequest);
DESCRIBE(TournamentBuyTicketResponse, Member<&TournamentBuyTicketResponse::giftPack>(0));
DESCRIBE(TournamentActiveRequest);
DESCRIBE(TournamentActiveResponse);
DESCRIBE(TournamentClaimCoinRequest);
DESCRIBE(TournamentClaimCoinResponse, Member<&TournamentClaimCoinResponse::giftPack>(0));
DESCRIBE(TournamentGetBotTeamRequest, Member<&TournamentGetBotTeamRequest::idxRank>(0));
DESCRIBE(TournamentGetBotTeamResponse, Member<&TournamentGetBotTeamResponse::opponentTeam>(0));
DESCRIBE(GrandTournamentBetRequest, Member<&GrandTournamentBetRequest::region>(0),
         Member<&GrandTournamentBetRequest::match>(1), Member<&GrandTournamentBetRequest::phase>(2),
         Member<&GrandTournamentBetRequest::idx>(3));
DESCRIBE(GrandTournamentBetResponse);
// match and phase have the same numbers as in GrandTournamentBetRequest, but 0 is the season here
// and the region there.
DESCRIBE(GrandTournamentViewBetReportRequest, Member<&GrandTournamentViewBetReportRequest::season>(0),
         Member<&GrandTournamentViewBetReportRequest::match>(1),
         Member<&GrandTournamentViewBetReportRequest::phase>(2));
DESCRIBE(GrandTournamentViewBetReportResponse);

}  // namespace talvenor
