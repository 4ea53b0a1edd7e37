#include "pvp/PlayerBoards.h"

#include "engine/core/Log.h"
#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

using Json = PlayFabClient::Json;

static std::shared_ptr<PlayerLeaderboardEntry> RowOf(const Json& row) {
    const Json& profile = playfab::MemberOf(row, "Profile");
    return std::make_shared<PlayerLeaderboardEntry>(PlayerLeaderboardEntry{
        .PlayFabId = playfab::TextOf(row, "PlayFabId"),
        .DisplayName = playfab::TextOf(row, "DisplayName"),
        .Position = playfab::NumberOf(row, "Position"),
        .StatValue = playfab::NumberOf(row, "StatValue"),
        .Statistics = playfab::StatisticsOf(playfab::MemberOf(profile, "Statistics"))});
}

static void Ask(const char* operation, Json query, PlayerBoards::Done done) {
    query["MaxResultsCount"] = PlayerBoards::kRows;
    query["ProfileConstraints"] = {{"ShowDisplayName", true}, {"ShowStatistics", true}};
    PlayFabClient::Ask(operation, std::move(query),
                       [done = std::move(done)](const Json& data, const PlayFabError& error) {
                           if (error) {
                               LogError("A leaderboard could not be read: {}", error.ErrorMessage);
                               return done(nullptr);
                           }
                           PlayerBoards::Page page = kEmpty;
                           for (const Json& row : playfab::MemberOf(data, "Leaderboard"))
                               page.push_back(RowOf(row));
                           done(page);
                       });
}

void PlayerBoards::Around(const std::string& playerId, const std::string& statistic, Done done) {
    Ask("GetLeaderboardAroundPlayer", {{"PlayFabId", playerId}, {"StatisticName", statistic}},
        std::move(done));
}
void PlayerBoards::From(int position, const std::string& statistic, Done done) {
    Ask("GetLeaderboard", {{"StartPosition", position}, {"StatisticName", statistic}}, std::move(done));
}

}  // namespace talvenor
