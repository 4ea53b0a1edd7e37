#include "TrailLogs.h"

#include <algorithm>

#include "ComputerPlayerFights.h"
#include "ComputerPlayers.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "TrailAscension.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/pvp/Leaderboards.h"

namespace talvenor::backend {
namespace {

using Log = TrailLogs::Log;

const SavedKey kLog("trail log ");

GetTrailAscensionLogCacheResponse ShowLogs(StoredPlayer& player,
                                           const GetTrailAscensionLogCacheRequest& request,
                                           GameServer& server) {
    constexpr size_t kMax = 20;
    GetTrailAscensionLogCacheResponse answer{.battleLogs = kEmpty};
    auto ranking = TrailRanking(player, server.Players());
    ComputerPlayers::PutLast(ranking);
    for (const StoredPlayer* winner : ranking) {
        if (ComputerPlayers::Is(*winner)) {
            if (answer.battleLogs.size() >= kMax) break;
            // Computer players have won as many floors as needed for their chests.
            constexpr int kChests = 3;
            const int chests = winner->Statistic("TrailAscension_Leaderboard");
            if (chests / kChests >= request.floor)
                answer.battleLogs.push_back(TrailLogs::GenerateLog(*winner, request.floor));
        } else if (const Text* kept = winner->notes.Find(kLog + request.floor)) {
            const auto log = std::make_shared<PFBattleLogInfo>(*FromJson<PFBattleLogInfo>(*kept));
            answer.battleLogs.push_back(TrailLogs::Sign(*winner, log));  // he may have another name by now
        }
    }
    std::ranges::stable_sort(answer.battleLogs, std::greater(), &PFBattleLogInfo::time);
    answer.battleLogs.resize(std::min(answer.battleLogs.size(), kMax));
    return answer;
}

const Answers answers(ShowLogs);

}  // namespace

Log TrailLogs::Sign(const StoredPlayer& winner, const Log& log) {
    constexpr int kFirstTab = 1;
    if (!log) return nullptr;
    auto own = std::make_shared<PFBattleLogInfo>(*log);
    own->opponentId = winner.id;
    own->opponentName = winner.displayName;
    own->opponentLevel = winner.Statistic("level");
    own->avatar = winner.Statistic("avatar");
    own->frame = winner.Statistic("frame");
    own->isPlayerWin = true;
    own->revenge = kFirstTab;
    own->gameMode = GameMode::TRAIL_ASCENSION;
    if (!own->time) own->time = UtcTime::CurrentSeconds();
    return own;
}

void TrailLogs::Keep(StoredPlayer& winner, int floor, const Log& log) {
    if (log) winner.notes[kLog + floor] = ToJson(*log);
}

void TrailLogs::ForgetAll(StoredPlayer& player) {
    for (int floor = 1; floor <= TrailAscensionInfo::kTop; ++floor) player.notes.Remove(kLog + floor);
}

Log TrailLogs::GenerateLog(const StoredPlayer& computerPlayer, int floor) {
    constexpr int kDays = 3;
    PFBattleLogInfo log{.playerStatistics = kEmpty, .opponentStatistics = kEmpty};
    const int day = DayOf(UtcTime::Now());
    log.time =
        UtcTime::CurrentSeconds() - UtcTime::SECOND_IN_HOUR -
        ComputerPlayers::Choose(computerPlayer, "trail", day * 100 + floor, kDays * UtcTime::SECOND_IN_DAY);
    log.playerStatistics = ComputerPlayerFights::TeamOf(computerPlayer);
    if (const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor);
        enemies && !log.playerStatistics.empty())
        for (const EnemyFormation& enemy : enemies->formation) {
            BattleStatisticsHeroData figures = *log.playerStatistics[0];
            figures.heroId = enemy.id;
            figures.idxFormation = enemy.idx;
            log.opponentStatistics.push_back(ComputerPlayerFights::Of(computerPlayer, figures));
        }
    return Sign(computerPlayer, std::make_shared<PFBattleLogInfo>(log));
}

}  // namespace talvenor::backend
