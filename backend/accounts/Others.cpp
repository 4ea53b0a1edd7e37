#include <algorithm>

#include "AccountOperations.h"
#include "PlayerStore.h"

namespace talvenor::backend {
namespace {

Json GetAccountInfo(AccountRequest& request) { return {{"AccountInfo", AccountOf(request.Meant())}}; }
Json GetPlayerProfile(AccountRequest& request) { return {{"PlayerProfile", ProfileOf(request.Meant())}}; }
Json GetFriendsList(AccountRequest&) { return {{"Friends", Json::array()}}; }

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
