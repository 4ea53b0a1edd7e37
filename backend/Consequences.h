#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "StoredPlayer.h"

namespace talvenor::backend {

/// What follows from a change of a player's record, whichever command or day has brought it: milestones that
/// are reached, offers that become due. Each feature says it in its own file:
///
///     static const Consequences milestones([](const StoredPlayer& before, StoredPlayer& player) {
///         if (player.Statistic("stage") > before.Statistic("stage")) ...
///     });
///
/// It belongs to the change: the client hears of both at once. When the command is refused, nothing follows.
class Consequences {
public:
    using Draw = void (*)(const StoredPlayer& before, StoredPlayer& player);
    explicit Consequences(Draw draw) { All().push_back(draw); }

    static void DrawAll(const StoredPlayer& before, StoredPlayer& player);

private:
    static std::vector<Draw>& All() {
        static std::vector<Draw> all;
        return all;
    }
};

/// What players have done, for whatever keeps count of it. An answer tells it with
/// `player.Did("SUMMON_HERO", 10)`, and those who count say in their own files:
///
///     static const Deeds quests([](StoredPlayer& player, std::string_view deed, int times) { ... });
///
/// Deeds bear the names that ConfigLostTreasure uses: LEVEL_UP_HERO, ASCEND_HERO, SUMMON_EPIC_HERO,
/// COLLECT_AFK, CAMPAIGN_BATTLE, TOWER_BATTLE, DUNGEON_BATTLE, ARENA_BATTLE and ARENA_WIN, CLAN_BOSS,
/// FAST_REWARD, SUMMON_HERO, BOUNTY_HUNTER, ENHANCE_GEAR, SEND_FRIEND_POINT, DAILY_DEAL, SPEND_GEM. Quests
/// and offers also ask for DUNGEON_COMPLETED and SHARE_HERO.
class Deeds {
public:
    using Count = void (*)(StoredPlayer& player, std::string_view deed, int times);
    explicit Deeds(Count count) { All().push_back(count); }

    static std::vector<Count>& All() {
        static std::vector<Count> all;
        return all;
    }
};

/// A feature's fault costs only that feature: the record is then what it was before.
void RunGuarded(std::string_view what, StoredPlayer& player, const std::function<void()>& step);

}  // namespace talvenor::backend
