#include "Answers.h"
#include "PlayerStore.h"
#include "TrailAscension.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/pvp/LeaderboardInfo.h"

namespace talvenor::backend {
namespace {

/// Returns the leaderboards that a client asks for. Each game server has its own.
GetLeaderboardCacheResponse Get(StoredPlayer& asking, const GetLeaderboardCacheRequest& request,
                                GameServer& server) {
    GetLeaderboardCacheResponse answer{.data = kEmpty};
    auto wanted = static_cast<CacheDataType>(request.cacheDataType);
    const auto add = [&](CacheDataType type, StatisticName statistic) {
        if (wanted != CacheDataType::All && wanted != type) return;
        auto& rows = answer.data[statistic.text] = kEmpty;
        const auto ranking = type == CacheDataType::TrailAscension_Leaderboard
                                 ? TrailRanking(asking, server.Players())
                                 : server.Players().Ranking(statistic, asking.Statistic("server"));
        for (const StoredPlayer* player : ranking) {
            if (rows.size() >= (request.top1 ? 1u : 100u)) break;
            auto row = std::make_shared<CacheLeaderboardEntry>();
            row->PlayFabId = player->id;
            row->DisplayName = player->displayName;
            row->StatValue = player->Statistic(statistic);
            row->Avatar = player->Statistic("avatar");
            row->Level = player->Statistic("level");
            row->Frame = player->Statistic("frame");
            row->PowerCampaign = player->Statistic("powerCampaign");
            row->PowerTower = player->Statistic("powerTower");
            row->PowerArena = player->Statistic("powerArena");
            row->PowerTournament = player->Statistic("powerTournament");
            rows.push_back(row);
        }
    };
    for (const LeaderboardInfo& board : LeaderboardInfo::All())
        if (board.statistic) add(board.cache, StatisticName::Of(board.statistic));
    add(CacheDataType::TrailAscension_Leaderboard, "TrailAscension_Leaderboard");  // has a screen of its own
    return answer;
}

const Answers answers(Get);

}  // namespace
}  // namespace talvenor::backend
