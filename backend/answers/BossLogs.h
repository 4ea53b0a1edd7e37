#pragma once

#include <algorithm>
#include <functional>

#include "Answers.h"
#include "HouseFights.h"
#include "HousePlayers.h"
#include "PlayerStore.h"
#include "model/battle/BossBattleLog.h"
#include "model/config/ConfigEvent.h"
#include "model/events/EventBoss.h"

namespace talvenor::backend {

/// Of each boss everybody keeps the log of his last fight, and all of a game server can read them.
struct BossLogs {
    template <class Log>
    static void Keep(StoredPlayer& player, int bossId, const std::shared_ptr<Log>& told, int itemGot) {
        if (!told) return;
        Log log = *told;
        Sign(player, log);
        log.itemGot = itemGot;
        player.notes[NoteOf(bossId)] = ToJson(log);
    }

    /// `houseGot`: how many items a house player who has come that far has won; 0 when he hasn't fought.
    template <class Log>
    static List<std::shared_ptr<Log>> All(const StoredPlayer& reader, const EventBoss& boss,
                                          PlayerStore& players,
                                          const std::function<int(const StoredPlayer&)>& houseGot) {
        constexpr size_t kMost = 20;
        List<std::shared_ptr<Log>> logs = kEmpty;
        const auto got = [&](const StoredPlayer& house) {
            const bool isThere = ConfigEvent::IsPlayerUnlockedEvent(boss.event, house.Statistic("stage"));
            return HousePlayers::Is(house) && isThere ? houseGot(house) : 0;
        };
        for (const StoredPlayer* player : players.Ranking("stage", reader.Statistic("server"))) {
            if (logs.size() >= kMost) break;
            if (const Text* kept = player->notes.Find(NoteOf(boss.bossId))) {
                logs.push_back(std::make_shared<Log>(*FromJson<Log>(*kept)));
            } else if (const int items = got(*player)) {
                auto log = std::make_shared<Log>();
                Sign(*player, *log);
                log->itemGot = items;
                log->playerStatistics = HouseFights::TeamOf(*player);
                log->opponentStatistics = {HouseFights::Of(*player, {.heroId = boss.bossId, .level = 100})};
                logs.push_back(log);
            }
        }
        std::ranges::stable_sort(logs, std::greater(), [](const auto& log) { return log->itemGot; });
        return logs;
    }

    /// Who has fought is for the server to say.
    static void Sign(const StoredPlayer& player, BossBattleLog& log) {
        log.playfabId = player.id;
        log.displayName = player.displayName;
        log.level = player.Statistic("level");
        log.avatar = player.Statistic("avatar");
        log.frame = player.Statistic("frame");
        log.server = player.Statistic("server");
    }

private:
    static Text NoteOf(int bossId) { return "boss log " + std::to_string(bossId); }
};

}  // namespace talvenor::backend
