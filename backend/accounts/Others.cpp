#include <algorithm>

#include "AccountOperations.h"
#include "PlayerStore.h"
#include "model/data/PFStatistic.h"

namespace talvenor::backend {

Json FriendListOf(const StoredPlayer& player, PlayerStore& players) {
    Json friends = Json::array();
    for (const auto& [id, status] : player.friends)
        if (const StoredPlayer* other = players.Find(id))
            friends.push_back({{"FriendPlayFabId", other->id},
                               {"Tags", Json::array({std::string(ToString(status))})},
                               {"TitleDisplayName", other->displayName},
                               {"Profile", ProfileOf(*other)}});
    return friends;
}

namespace {

/// Finds an account by its id, or by the name that others see.
Json GetAccountInfo(AccountRequest& request) {
    if (request.Member("TitleDisplayName").is_null())
        return {{"AccountInfo", AccountOf(request.TargetPlayer())}};
    const StoredPlayer* found =
        request.players.FindByName(request.Text("TitleDisplayName"), request.player->Statistic("server"));
    return {{"AccountInfo", AccountOf(found ? *found : throw kAccountNotFound)}};
}
Json GetPlayerProfile(AccountRequest& request) {
    return {{"PlayerProfile", ProfileOf(request.TargetPlayer())}};
}
Json GetFriendsList(AccountRequest& request) {
    return {{"Friends", FriendListOf(*request.player, request.players)}};
}

/// Returns the players of a leaderboard, the best first. Each server has its own leaderboards, and clients
/// add its number to the statistic's name.
std::vector<StoredPlayer*> RankingOf(const AccountRequest& request) {
    const std::string board = request.Required("StatisticName"), statistic = board.substr(0, board.find('_'));
    if (!PFStatistic::IsStatisticLeaderboard(statistic))
        return request.players.Ranking(StatisticName::Of(board));
    auto ranking = request.players.Ranking(StatisticName::Of(statistic));
    std::erase_if(ranking, [&](const StoredPlayer* player) {
        return PFStatistic::GetKeyStatisticLeaderboardByServer(statistic, player->Statistic("server")) !=
               board;
    });
    return ranking;
}

Json Board(const AccountRequest& request, const std::vector<StoredPlayer*>& ranking, int first) {
    const std::string board = request.Text("StatisticName"), statistic = board.substr(0, board.find('_'));
    Json rows = Json::array();
    const int count = static_cast<int>(ranking.size());
    first = std::clamp(first, 0, count);
    const int end = std::min(first + std::clamp(request.Number("MaxResultsCount", 10), 1, 100), count);
    for (int i = first; i < end; ++i)
        rows.push_back({{"PlayFabId", ranking[i]->id},
                        {"DisplayName", ranking[i]->displayName},
                        {"Position", i},
                        {"StatValue", ranking[i]->Statistic(StatisticName::Of(statistic))},
                        {"Profile", ProfileOf(*ranking[i])}});
    return {{"Leaderboard", rows}};
}
Json GetLeaderboard(AccountRequest& request) {
    return Board(request, RankingOf(request), request.Number("StartPosition", 0));
}
Json GetLeaderboardAroundPlayer(AccountRequest& request) {
    const auto ranking = RankingOf(request);
    const auto place = std::ranges::find(ranking, &request.TargetPlayer()) - ranking.begin();
    return Board(request, ranking, static_cast<int>(place) - request.Number("MaxResultsCount", 10) / 2);
}

const AccountOperations operations{{"GetAccountInfo", GetAccountInfo},
                                   {"GetPlayerProfile", GetPlayerProfile},
                                   {"GetFriendsList", GetFriendsList},
                                   {"GetLeaderboard", GetLeaderboard},
                                   {"GetLeaderboardAroundPlayer", GetLeaderboardAroundPlayer}};

}  // namespace
}  // namespace talvenor::backend
