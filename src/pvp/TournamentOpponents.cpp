#include "pvp/TournamentOpponents.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTournament.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "net/api/RequestSender.h"

namespace talvenor {

constexpr int kMaxPointsAbove = 3;  // points above the player

void TournamentOpponents::ReadBoard(const PFDataManager::Board& board, const ClientDataPlayer& me,
                                    size_t most) {
    const int own = me.Statistic.TournamentPoint;
    poolPlayers_.clear();
    std::vector<std::shared_ptr<CacheLeaderboardEntry>> above;
    for (const auto& row : board)
        if (row->PlayFabId != me.PlayerId && row->StatValue > own && row->StatValue <= own + kMaxPointsAbove)
            above.push_back(row);
    std::ranges::stable_sort(above, {}, [](const auto& row) { return row->StatValue; });
    for (const auto& row : above) {
        if (poolPlayers_.size() >= most) break;
        poolPlayers_.push_back({.player = PublicPlayer::Of(*row, row->PowerTournament),
                                .tournamentPoint = row->StatValue,
                                .rank = kHighest - row->StatValue});
    }
}

/// Adds computer players, each a point above the last, until the list is full or a real player has that
/// number of points.
void TournamentOpponents::LoadBotOpponent(const ClientDataPlayer& me) {
    Random& random = GenericExtension::rng();
    const int turns = MAX_SHOW_POOL_PLAYER - static_cast<int>(poolPlayers_.size());
    const int heroes = static_cast<int>(GameConfigManager::configHero->Records().size());
    int bots = 0;
    for (int turn = 0; turn < turns; ++turn) {
        const int points = me.Statistic.TournamentPoint + 1 + bots;
        if (points > kHighest ||
            std::ranges::count(poolPlayers_, points, &TournamentPlayerData::tournamentPoint))
            continue;
        const auto* row = GameConfigManager::configTournament->GetConfigByTournamentPoint(points);
        constexpr int kWeakest = 50'000, kStrongest = 100'000;  // how far their power exceeds the player's
        poolPlayers_.insert(
            poolPlayers_.begin(),
            {.player = {.id = "bot",
                        .avatar = random.Int(1, heroes),
                        .level = me.Statistic.Level,
                        .power = row ? row->estimatePower
                                     : me.Statistic.PowerTournament + random.Int(kWeakest, kStrongest)},
             .tournamentPoint = points,
             .rank = bots,
             .isBot = true});
        ++bots;
    }
}

void TournamentOpponents::Offer() {
    std::ranges::stable_sort(poolPlayers_, [](const TournamentPlayerData& a, const TournamentPlayerData& b) {
        return a.seen != b.seen ? b.seen : a.tournamentPoint > b.tournamentPoint;
    });
    offered_.clear();
    for (TournamentPlayerData& one : poolPlayers_) {
        if (offered_.size() >= MAX_SHOW_POOL_PLAYER) break;
        one.seen = true;
        offered_.push_back(one);
    }
}

void TournamentOpponents::End() {
    onFetching(false);
    lastTournamentPointToRefresh_ = Me().Statistic.TournamentPoint;
    LoadBotOpponent(Me());
    Offer();
    onChanged();
}

void TournamentOpponents::Refresh() {
    const int points = Me().Statistic.TournamentPoint;
    ++fetchId_;
    if (points >= kHighest) {
        offered_.clear();
        isKnown_ = true;
        return onChanged();
    }
    for (TournamentPlayerData& one : poolPlayers_) one.seen |= one.tournamentPoint <= points;
    if (std::ranges::count(poolPlayers_, false, &TournamentPlayerData::seen) > MAX_SHOW_POOL_PLAYER &&
        points != lastTournamentPointToRefresh_) {
        Offer();
        return onChanged();
    }
    isKnown_ = false;
    onFetching(true);
    AskOnce(
        screen_,
        GetLeaderboardCacheRequest{.cacheDataType = static_cast<int>(CacheDataType::Tournament_Leaderboard)},
        [this, fetch = fetchId_](GetLeaderboardCacheResponse& answer) {
            if (fetch != fetchId_) return;
            isKnown_ = true;
            if (answer.data.empty()) return AskAccountService();
            ReadBoard(answer.data.Get("tournamentPoint"), Me());
            End();
        },
        [this, fetch = fetchId_] {
            if (fetch != fetchId_) return;
            onFetching(false);
            onChanged();
        },
        {.showLoading = false, .takesLateAnswer = true});  // the page has a wheel of its own
}

/// Asks the account service for the board, because some game servers don't have one.
void TournamentOpponents::AskAccountService() {
    constexpr int kFrom = 370, kLast = 247;
    const PFStatistic& own = Me().Statistic;
    PlayerBoards::From(std::clamp(kFrom - own.TournamentPoint, 0, kLast), own.KEY_TOURNAMENT_POINT(),
                       [this, screen = screen_, fetch = fetchId_](const PlayerBoards::Page& page) {
                           if (!screen || fetch != fetchId_) return;
                           if (!page.IsNull() && page.empty()) LogError("Empty Leaderboard Tournament Point");
                           PFDataManager::Board board = kEmpty;
                           for (const auto& row : page) {
                               const auto of = [&](const char* name) {
                                   return PFStatistic::GetValueFromStatisticValue(row->Statistics, name);
                               };
                               board.push_back(std::make_shared<CacheLeaderboardEntry>(
                                   CacheLeaderboardEntry{.PlayFabId = row->PlayFabId,
                                                         .DisplayName = row->DisplayName,
                                                         .StatValue = row->StatValue,
                                                         .Avatar = of("avatar"),
                                                         .Level = of("level"),
                                                         .Frame = of("frame"),
                                                         .PowerTournament = of("powerTournament")}));
                           }
                           ReadBoard(board, Me(), board.size());  // keeps all, which saves requests
                           End();
                       });
}

}  // namespace talvenor
