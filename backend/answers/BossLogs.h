#pragma once

#include <algorithm>

#include "Answers.h"
#include "ComputerPlayerFights.h"
#include "ComputerPlayers.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "Schedule.h"
#include "foundation/UtcTime.h"
#include "model/battle/BossBattleLog.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/events/EventBoss.h"

namespace talvenor::backend {

/// The logs of fights against event bosses. Each player keeps his last one for each boss. While the event
/// runs, others on the same game server can read some of them.
struct BossLogs {
    template <class Log>
    static void Keep(StoredPlayer& player, const EventBoss& boss, const std::shared_ptr<Log>& told,
                     int itemGot) {
        if (!told) return;
        Log log = *told;
        log.itemGot = itemGot;
        player.notes[NoteOf(boss)] = ToJson(log);
        player.session[NoteOf(boss)] = WindowOf(boss);
    }

    template <class Log>
    static List<std::shared_ptr<Log>> All(const StoredPlayer& reader, const EventBoss& boss,
                                          const BossRewardTable& rewards, PlayerStore& players) {
        constexpr size_t kMax = 20;
        List<std::shared_ptr<Log>> logs = kEmpty;
        const int window = WindowOf(boss);
        if (!window) return logs;
        auto ranking = players.Ranking("stage", reader.Statistic("server"));
        ComputerPlayers::PutLast(ranking);
        for (const StoredPlayer* player : ranking) {
            if (logs.size() >= kMax) break;
            const Text* kept = player->notes.Find(NoteOf(boss));
            const auto log = std::make_shared<Log>();
            if (kept && player->session.Get(NoteOf(boss)) == window) {
                *log = *FromJson<Log>(*kept);
            } else if (ComputerPlayers::Is(player) && HasFought(*player, boss, window)) {
                log->itemGot = ItemsWonByComputerPlayer(*player, rewards);
                log->playerStatistics = ComputerPlayerFights::TeamOf(*player);
                log->opponentStatistics = {
                    ComputerPlayerFights::Of(*player, {.heroId = boss.bossId, .level = 100})};
            } else {
                continue;
            }
            Sign(*player, *log);
            logs.push_back(log);
        }
        std::ranges::stable_sort(logs, std::greater(), [](const auto& log) { return log->itemGot; });
        return logs;
    }

    /// Returns how many items a computer player wins in a fight.
    static int ItemsWonByComputerPlayer(const StoredPlayer& computerPlayer, const BossRewardTable& rewards) {
        const int tier = 1 + 2 * ComputerPlayers::NumberOf(computerPlayer) / ComputerPlayers::kCount;
        const auto* reward = rewards.GetRecordByIndex(tier);
        return reward ? reward->amount : 0;
    }

    /// Fills in who has fought. Call this again when a log is read, because his name may have changed.
    static void Sign(const StoredPlayer& player, BossBattleLog& log) {
        log.playfabId = player.id;
        log.displayName = player.displayName;
        log.level = player.Statistic("level");
        log.avatar = player.Statistic("avatar");
        log.frame = player.Statistic("frame");
        log.server = player.Statistic("server");
    }

private:
    static int WindowOf(const EventBoss& boss) { return Schedule::WindowOf(boss.event, UtcTime::Now()); }
    /// Returns whether a computer player has a log. None of them has one on the first day of an event.
    static bool HasFought(const StoredPlayer& computerPlayer, const EventBoss& boss, int window) {
        return DayOf(UtcTime::Now()) > window &&
               ConfigEvent::IsPlayerUnlockedEvent(boss.event, computerPlayer.Statistic("stage"));
    }
    static SavedKey NoteOf(const EventBoss& boss) { return kLog + boss.bossId; }
    static inline const SavedKey kLog{"boss log "};
};

}  // namespace talvenor::backend
