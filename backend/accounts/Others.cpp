#include <algorithm>

#include "AccountOperations.h"
#include "PlayerStore.h"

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

/// By the id, or by the name that others see.
Json GetAccountInfo(AccountRequest& request) {
    if (request.Member("TitleDisplayName").is_null()) return {{"AccountInfo", AccountOf(request.Meant())}};
    const StoredPlayer* found = request.players.FindByName(request.Text("TitleDisplayName"));
    return {{"AccountInfo", AccountOf(found ? *found : throw kAccountNotFound)}};
}
Json GetPlayerProfile(AccountRequest& request) { return {{"PlayerProfile", ProfileOf(request.Meant())}}; }
Json GetFriendsList(AccountRequest& request) {
    return {{"Friends", FriendListOf(*request.player, request.players)}};
}

Json Board(const AccountRequest& request, int first) {
    const std::string statistic = request.Required("StatisticName");
    const auto ranking = request.players.Ranking(statistic);
    Json rows = Json::array();
    const int count = static_cast<int>(ranking.size());
    first = std::clamp(first, 0, count);
    const int end = std::min(first + std::clamp(request.Number("MaxResultsCount", 10), 1, 100), count);
    for (int i = first; i < end; ++i)
        rows.push_back({{"PlayFabId", ranking[i]->id},
                        {"DisplayName", ranking[i]->displayName},
                        {"Position", i},
                        {"StatValue", ranking[i]->Statistic(statistic)},
                        {"Profile", ProfileOf(*ranking[i])}});
    return {{"Leaderboard", rows}};
}
Json GetLeaderboard(AccountRequest& request) { return Board(request, request.Number("StartPosition", 0)); }
Json GetLeaderboardAroundPlayer(AccountRequest& request) {
    const auto ranking = request.players.Ranking(request.Text("StatisticName"));
    const auto place = std::ranges::find(ranking, &request.Meant()) - ranking.begin();
    return Board(request, static_cast<int>(place) - request.Number("MaxResultsCount", 10) / 2);
}

const AccountOperations operations{{"GetAccountInfo", GetAccountInfo},
                                   {"GetPlayerProfile", GetPlayerProfile},
                                   {"GetFriendsList", GetFriendsList},
                                   {"GetLeaderboard", GetLeaderboard},
                                   {"GetLeaderboardAroundPlayer", GetLeaderboardAroundPlayer}};

}  // namespace
}  // namespace talvenor::backend
