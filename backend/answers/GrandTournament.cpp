#include "model/pvp/GrandTournament.h"

#include <algorithm>

#include "Answers.h"
#include "ComputerPlayers.h"
#include "GrandTournamentSeason.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "SendMail.h"
#include "engine/describe/Json.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/GameFeature.h"
#include "model/data/SyncEntityName.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/LeaderboardMessages.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;
using Bets = GrandTournamentBetMode;

GetGrandTournamentCacheResponse Get(StoredPlayer&, const GetGrandTournamentCacheRequest& request,
                                    GameServer& server) {
    using Request = GetGrandTournamentCacheRequest;
    const auto season = GrandTournamentSeason::Now(server.Players());
    GetGrandTournamentCacheResponse answer{.listData = kEmpty};
    if (request.cacheType != Request::TOP_PLAYER) answer.listData[Request::INFO] = ToJson(season.Published());
    if (request.cacheType != Request::INFO) answer.listData[Request::TOP_PLAYER] = ToJson(season.players);
    return answer;
}

bool IsUnplaced(const std::shared_ptr<GrandTournamentBetInfo>& bet) { return !bet || !bet->IsPlaced(); }

/// Returns the player's bet on the current round; null if there is none.
std::shared_ptr<GrandTournamentBetInfo> FindBet(const Bets& bets, const TitleGrandTournament& state) {
    for (const auto& bet : bets.listBetRecord)
        if (bet && bet->season == state.season && bet->phase == state.phase) return bet;
    return nullptr;
}

/// Places or changes a bet. A player can bet on one match in each round, and change the side until it begins.
GrandTournamentBetResponse Bet(StoredPlayer& player, const GrandTournamentBetRequest& request,
                               GameServer& server) {
    const auto season = GrandTournamentSeason::Now(server.Players());
    const TitleGrandTournament& state = *season.state;
    if (state.season == 0) throw Refusal{Error::GRAND_TOURNAMENT_INFO_NULL};
    if (state.IsEndSeason()) throw Refusal{Error::GRAND_TOURNAMENT_ENDED};
    const auto match = state.GetMatchInfoByPhaseMatch(request.phase, request.match);
    if (request.region != GrandTournamentSeason::kRegion || !match || request.idx < 0 || request.idx > 1)
        throw Refusal{Error::GRAND_TOURNAMENT_MATCH_NOT_FOUND};
    if (request.phase != state.phase || !state.IsBetOpen())
        throw Refusal{Error::GRAND_TOURNAMENT_TIME_BET_INVALID};
    if (!match->AllowsBet(player.id, request.idx)) throw Refusal{Error::WRONG_REQUEST};

    auto bets = player.Section<Bets>();
    std::erase_if(bets.listBetRecord, IsUnplaced);
    if (const auto bet = FindBet(bets, state)) {
        if (bet->match != request.match) throw Refusal{Error::GRAND_TOURNAMENT_BET_ALREADY};
        bet->idx = request.idx;
    } else {
        const int stake = GrandTournamentBetInfo::StakeAt(player.Statistic("stage"));
        Pay(player, "GO", stake);
        bets.listBetRecord.push_back(std::make_shared<GrandTournamentBetInfo>(
            GrandTournamentBetInfo{.season = state.season,
                                   .match = request.match,
                                   .phase = request.phase,
                                   .idx = request.idx,
                                   .costGold = stake,
                                   .p1 = season.CardOf(match->player1),
                                   .p2 = season.CardOf(match->player2)}));
    }
    player.SetSection(bets);
    return {};
}

GrandTournamentViewBetReportResponse ViewReport(StoredPlayer& player,
                                                const GrandTournamentViewBetReportRequest& request) {
    player.Edit<Bets>([&](auto& bets) {
        for (const auto& bet : bets.listBetRecord)
            if (bet && bet->season == request.season && bet->phase == request.phase &&
                bet->match == request.match)
                bet->viewed = bet->result != BattleResult::NONE;
    });
    return {};
}

const Answers answers(Get, Bet, ViewReport);

/// Returns a number that changes at noon, when rounds are fought and bets on the next one open.
int NoonOf(DateTime now) { return DayOf(now.AddSeconds(12 * UtcTime::SECOND_IN_HOUR)); }

/// Offers each player a match of each round to bet on. Red dots tell him so until he has chosen.
const PeriodicUpdate offers("match to bet on", NoonOf, [](StoredPlayer& player, GameServer& server) {
    if (ComputerPlayers::Is(player) ||
        !ConfigFeatureUnlock::IsUnlocked(GameFeature::Tournament, player.Statistic("stage")))
        return;
    const auto season = GrandTournamentSeason::Now(server.Players());
    const TitleGrandTournament& state = *season.state;
    const auto matches = state.GetListMatchInfoByPhase();
    auto bets = player.Section<Bets>();
    if (!state.IsBetOpen() || matches.empty() || FindBet(bets, state)) return;
    const auto& match = matches[ComputerPlayers::Choose(player, "bet", state.phase, matches.Count())];
    std::erase_if(bets.listBetRecord, IsUnplaced);
    bets.listBetRecord.push_back(std::make_shared<GrandTournamentBetInfo>(
        GrandTournamentBetInfo{.season = state.season,
                               .match = match->match,
                               .phase = state.phase,
                               .p1 = season.CardOf(match->player1),
                               .p2 = season.CardOf(match->player2)}));
    player.SetSection(bets);
});

/// Pays twice the stake for a bet on the winner. If the season isn't known any more, the stake is given back.
const PeriodicUpdate settlement("bets on the grand tournament", [](StoredPlayer& player, GameServer& server) {
    if (!player.sections.Contains(Entity::GRAND_TOURNAMENT_BET)) return;
    auto bets = player.Section<Bets>();
    const auto isOpen = [](const auto& bet) { return !IsUnplaced(bet) && bet->result == BattleResult::NONE; };
    if (std::ranges::none_of(bets.listBetRecord, isOpen)) return;
    const auto season = GrandTournamentSeason::Now(server.Players());
    const auto pay = [&](const char* name, int gold) {
        GiftPack mail{.Name = name, .Description = "UI_MAIL_BET_TEXT"};
        mail.IncGold(gold);
        SendMail(player, std::move(mail));
    };
    bool hasChanged = false;
    for (size_t i = 0; i < bets.listBetRecord.size(); ++i) {
        const auto bet = bets.listBetRecord[i];
        if (!isOpen(bet)) continue;
        const BattleResult result = season.ResultOf(bet->season, bet->phase, bet->match);
        const bool isForgotten = result == BattleResult::NONE && bet->season + 1 < season.state->season;
        if (result == BattleResult::NONE && !isForgotten) continue;
        hasChanged = true;
        if (isForgotten) {
            pay("UI_MAIL_BET_RETURNED", bet->costGold);
            bets.listBetRecord.erase(bets.listBetRecord.begin() + static_cast<ptrdiff_t>(i--));
            continue;
        }
        bet->result = result;
        if (bet->IsWon()) pay("UI_MAIL_BET_WON", 2 * bet->costGold);
    }
    if (hasChanged) player.SetSection(bets);
});

}  // namespace
}  // namespace talvenor::backend
