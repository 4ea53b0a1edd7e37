/*
 * Defines the messages for battles between players' teams and for bets on the grand tournament. An
 * arena or tournament battle takes two exchanges: a begin request names the opponent and its
 * answer tells of free tickets used, then a completed request sends the result with the heroes'
 * statistics and its answer brings the new points. A tournament does the same with three teams on
 * each side, and collects its coins with a separate request. Each request is tied to its answer
 * type through its template arguments, and the answer points back to it.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleResult.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// The lists hold these through std::shared_ptr, so the full type is not needed to declare them.
struct BattleStatisticsHeroData;
struct GiftPack;

// Three runs of numbers: the arena has 110 to 113, the tournament 130 to 135 and the bets 1600 and
// 1601. A new command at the end of a run leaves the others as they are, while one in the middle
// shifts the rest of its run.
COMMANDS(Arena, ARENA_BEGIN = 110, ARENA_COMPLETED, ARENA_BUY_TICKET, ARENA_ACTIVE_RANK,
         TOURNAMENT_BEGIN = 130, TOURNAMENT_COMPLETED, TOURNAMENT_BUY_TICKET, TOURNAMENT_ACTIVE,
         TOURNAMENT_CLAIM_COIN, TOURNAMENT_GET_BOT_TEAM, GRAND_TOURNAMENT_BET = 1600,
         GRAND_TOURNAMENT_BET_REPORT)

struct ArenaBeginRequest : Request<NetAPICommand::ARENA_BEGIN, struct ArenaBeginResponse> {
    Text opponentId, opponentName;
    // The opponent's looks travel as plain ids and the level as a number, together with the name,
    // so the request describes the opponent without a lookup.
    int opponentLevel = 0, opponentAvatar = 0;
    bool isRevenge = false;
    // It keeps its default of 0 in a battle that avenges nothing.
    int64_t battleId = 0;  // with isRevenge: the log entry that is avenged
    int opponentFrame = 0;
};
struct ArenaBeginResponse : Response<ArenaBeginRequest> {
    int freeTicketUsed = 0;
};

struct ArenaCompletedRequest : Request<NetAPICommand::ARENA_COMPLETED, struct ArenaCompletedResponse> {
    // The braces give it a defined value before the battle's outcome is stored.
    BattleResult result{};
    // The entries are pointers and may each be null as far as the type goes.
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatistics, opponentStatistics;
};
struct ArenaCompletedResponse : Response<ArenaCompletedRequest> {
    // The answer has a result of its own, apart from the one that the request sent.
    BattleResult battleResult{};
    std::shared_ptr<GiftPack> giftPack;
    // The new total and the change are sent side by side, so a reader can show both without
    // knowing the old total. For a total that went from 100 to 110, the change is 10.
    int playerNewLP = 0, playerLPChanged = 0, opponentNewLP = 0, opponentLPChanged = 0;
    int64_t battleId = 0;
};

struct ArenaBuyTicketRequest : Request<NetAPICommand::ARENA_BUY_TICKET, struct ArenaBuyTicketResponse> {
    int countTicket = 0;

    // Refuses 0 as well as negative counts, so a valid request buys at least one ticket.
    bool IsValid() const { return countTicket > 0; }
};
struct ArenaBuyTicketResponse : Response<ArenaBuyTicketRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct ArenaActiveRankRequest : Request<NetAPICommand::ARENA_ACTIVE_RANK, struct ArenaActiveRankResponse> {};
struct ArenaActiveRankResponse : Response<ArenaActiveRankRequest> {};

// Has no revenge members, unlike ArenaBeginRequest.
struct TournamentBeginRequest : Request<NetAPICommand::TOURNAMENT_BEGIN, struct TournamentBeginResponse> {
    Text opponentId;  // "bot" for a computer's team
    Text opponentName;
    int opponentLevel = 0, opponentAvatar = 0, opponentFrame = 0;
};
struct TournamentBeginResponse : Response<TournamentBeginRequest> {
    int freeTicketUsed = 0;
    // A list of 64-bit ids, empty until the answer fills it.
    List<int64_t> tournamentBattleId;  // of the three battles
};

struct TournamentCompletedRequest
    : Request<NetAPICommand::TOURNAMENT_COMPLETED, struct TournamentCompletedResponse> {
    // One result stands for the whole tournament match, although the statistics below are kept per
    // team.
    BattleResult result{};
    // Each team has its own pair of lists instead of an entry in an outer list. A further team
    // would therefore need two new members here and two new numbers in the description.
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatisticsTeam1;
    List<std::shared_ptr<BattleStatisticsHeroData>> opponentStatisticsTeam1;
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatisticsTeam2;
    List<std::shared_ptr<BattleStatisticsHeroData>> opponentStatisticsTeam2;
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatisticsTeam3;
    List<std::shared_ptr<BattleStatisticsHeroData>> opponentStatisticsTeam3;
};
struct TournamentCompletedResponse : Response<TournamentCompletedRequest> {
    BattleResult battleResult{};
    // Covers just the player who sent the request; the opponent's points are not part of this
    // answer.
    int playerNewTP = 0, playerTPChanged = 0;
};

// Carries no count, unlike ArenaBuyTicketRequest, so the sender cannot ask for a number of
// tickets.
struct TournamentBuyTicketRequest
    : Request<NetAPICommand::TOURNAMENT_BUY_TICKET, struct TournamentBuyTicketResponse> {};
struct TournamentBuyTicketResponse : Response<TournamentBuyTicketRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct TournamentActiveRequest : Request<NetAPICommand::TOURNAMENT_ACTIVE, struct TournamentActiveResponse> {
};
struct TournamentActiveResponse : Response<TournamentActiveRequest> {};

// Names no amount; what was claimed comes back in the gift pack.
struct TournamentClaimCoinRequest
    : Request<NetAPICommand::TOURNAMENT_CLAIM_COIN, struct TournamentClaimCoinResponse> {};
struct TournamentClaimCoinResponse : Response<TournamentClaimCoinRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct TournamentGetBotTeamRequest
    : Request<NetAPICommand::TOURNAMENT_GET_BOT_TEAM, struct TournamentGetBotTeamResponse> {
    // Selects the computer's team by rank rather than by an opponent id.
    int idxRank = 0;
};
struct TournamentGetBotTeamResponse : Response<TournamentGetBotTeamRequest> {
    // Holds the teams by value, not through std::shared_ptr as the statistics are held.
    List<HeroTeam> opponentTeam;
};

struct GrandTournamentBetRequest
    : Request<NetAPICommand::GRAND_TOURNAMENT_BET, struct GrandTournamentBetResponse> {
    // Together these three say which pairing is meant, and idx then picks one side of it.
    int region = 0, match = 0, phase = 0;
    int idx = 0;  // the player that the bet backs, 0 or 1
};
struct GrandTournamentBetResponse : Response<GrandTournamentBetRequest> {};

struct GrandTournamentViewBetReportRequest
    : Request<NetAPICommand::GRAND_TOURNAMENT_BET_REPORT, struct GrandTournamentViewBetReportResponse> {
    // Asks by season where the bet itself gives a region; match and phase appear in both.
    int season = 0, match = 0, phase = 0;
};
struct GrandTournamentViewBetReportResponse : Response<GrandTournamentViewBetReportRequest> {};

}  // namespace talvenor
