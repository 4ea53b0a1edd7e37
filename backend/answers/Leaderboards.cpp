#include "pvp/Leaderboards.h"

#include "Answers.h"
#include "Ladders.h"
#include "PlayerStore.h"
#include "net/messages/LeaderboardMessages.h"

namespace talvenor::backend {
namespace {

struct Board {
    CacheDataType type;
    const char* statistic;
};
constexpr Board kBoards[] = {{CacheDataType::Stage_Leaderboard, "stage"},
                             {CacheDataType::Tower_Leaderboard, "towerLevel"},
                             {CacheDataType::Elf_Leaderboard, "raceElf"},
                             {CacheDataType::Undead_Leaderboard, "raceUndead"},
                             {CacheDataType::Goblin_Leaderboard, "raceGoblin"},
                             {CacheDataType::Human_Leaderboard, "raceHuman"},
                             {CacheDataType::Beast_Leaderboard, "raceBeast"},
                             {CacheDataType::TowerBeast_Leaderboard, "towerLevelBeast"},
                             {CacheDataType::TowerElf_Leaderboard, "towerLevelElf"},
                             {CacheDataType::TowerGoblin_Leaderboard, "towerLevelGoblin"},
                             {CacheDataType::TowerHuman_Leaderboard, "towerLevelHuman"},
                             {CacheDataType::TowerUndead_Leaderboard, "towerLevelUndead"},
                             {CacheDataType::TrailAscension_Leaderboard, "TrailAscension_Leaderboard"},
                             {CacheDataType::Tournament_Leaderboard, "tournamentPoint"}};

/// Each game server has boards of its own.
GetLeaderboardCacheResponse Get(StoredPlayer& asking, const GetLeaderboardCacheRequest& request,
                                GameServer& server) {
    GetLeaderboardCacheResponse answer{.data = kEmpty};
    auto wanted = static_cast<CacheDataType>(request.cacheDataType);
    for (const Board& board : kBoards) {
        if (wanted != CacheDataType::All && wanted != board.type) continue;
        auto& rows = answer.data[board.statistic] = kEmpty;
        for (const StoredPlayer* player :
             Ladders::Of(board.statistic, asking.Statistic("server"), server.Players())) {
            if (rows.size() >= (request.top1 ? 1u : 100u)) break;
            auto row = std::make_shared<CacheLeaderboardEntry>();
            row->PlayFabId = player->id;
            row->DisplayName = player->displayName;
            row->StatValue = player->Statistic(board.statistic);
            row->Avatar = player->Statistic("avatar");
            row->Level = player->Statistic("level");
            row->Frame = player->Statistic("frame");
            row->PowerCampaign = player->Statistic("powerCampaign");
            row->PowerTower = player->Statistic("powerTower");
            row->PowerArena = player->Statistic("powerArena");
            row->PowerTournament = player->Statistic("powerTournament");
            rows.push_back(row);
        }
    }
    return answer;
}

const Answers answers(Get);

}  // namespace
}  // namespace talvenor::backend
