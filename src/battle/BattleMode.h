#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/replay/ReplayType.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleRun.h"
#include "model/battle/GameMode.h"
#include "model/items/ItemRewardType.h"
#include "model/modes/QuestActionID.h"
#include "ui/UIDialogName.h"

namespace talvenor {

class AIController;
class BattleReport;
class BossRewardTable;
class ClientDataPlayer;
class PopupResult;
class STBaseState;
struct BattleSetup;
struct FinishedBattle;

/// What battles need to know about a mode. A mode only sets the members in which it differs from an ordinary
/// battle.
struct BattleModeTraits {
    using Setup = BattleSetup;
    using SavedTeams = Map<int, Map<int, Text>>;
    using Outcome = std::function<void(bool isAllowed)>;
    using Battle = std::shared_ptr<FinishedBattle>;
    struct EnemyDrops {
        int gold = 0;                                       // dropped by all enemies together
        std::vector<std::pair<ItemRewardType, int>> items;  // in the order in which they drop
    };

    GameMode mode = GameMode::NONE;

    // --- Its team
    /// Makes the state of the team set-up, such as MakeState<STTowerState>.
    std::shared_ptr<STBaseState> (*setupState)() = nullptr;
    /// Returns the player's saved teams for the mode: instance ids by team and slot. Without
    /// this function, `run` or TeamRecords provide them.
    SavedTeams (*savedTeams)(const ClientDataPlayer&, const Setup&) = nullptr;
    BattleRun (*run)(const ClientDataPlayer&, const Setup&) = nullptr;

    // --- The battle
    void (*begin)(Setup&, const Outcome& started) = nullptr;  // asks whether it may begin; may cost a ticket
    int scenery = 0;                                          // an ArenaManager id; 0: keep the current one
    int replayScenery = 0;                                    // for replays, if it differs from `scenery`
    /// Only for bosses. Players earn rewards for the damage (`countsDamage`), or for its share of the most
    /// that the boss can take (`shareRewards`). A fight of the second kind has no pause button.
    bool countsDamage = false;
    const BossRewardTable& (*shareRewards)() = nullptr;
    ReplayType shareInReplay = ReplayType::WORLD_BOSS_DAMAGE;  // how replays record the share
    /// Returns the loot that enemies drop during the fight. Null: nothing drops.
    EnemyDrops (*enemyDrops)() = nullptr;
    bool hasRounds = false;   // fought in matches of several battles
    bool showsRound = false;  // the screen shows the number of the round
    bool isSandbox = false;   // no time limit, and no side can win
    bool canLeave = true;
    bool canRetry = true;  // false: no retry, and a question before the player leaves
    /// Restores the state that a unit had after its last battle. If null, SavedStates takes it from `run`.
    void (*restore)(AIController& unit) = nullptr;

    // --- Its end
    void (*report)(BattleReport&, const Battle&) = nullptr;  // reports and shows the result
    void (*showResult)(PopupResult&) = nullptr;              // adapts the result dialog
    std::vector<UIDialogName> returnDialogs;                 // dialogs to open, each on top of the last
    std::string_view menuMusic = "Music_Tower_Menu";         // played from the end of the fight on
    /// The mode's quests have this word in their name, or one of these goals.
    std::string_view questNamePart;
    std::vector<AchievementID> questGoals;
    bool isLogForOthers = false;  // its battle log has the player who fought in opponentName

    BattleRun RunOf(const ClientDataPlayer& me, const Setup& setup) const {
        return run ? run(me, setup) : BattleRun();
    }
    bool HasBoss() const { return countsDamage || shareRewards; }
    /// Returns true if the mode saves the state of heroes from one battle to the next.
    bool KeepsHpAndFury() const { return run || restore; }
};

/// Registers a mode. Each mode has such an object, in a file of its feature:
///
///     static const BattleMode kArena{{.mode = GameMode::ARENA, .begin = Begin, .report = Report}};
struct BattleMode : BattleModeTraits {
    explicit BattleMode(BattleModeTraits traits)
        : BattleModeTraits(std::move(traits)), next_(std::exchange(all_, this)) {}
    BattleMode(const BattleMode&) = delete;

    static const BattleModeTraits& Of(GameMode mode) {
        static const BattleModeTraits unknown;
        for (const BattleMode* one = all_; one; one = one->next_)
            if (one->mode == mode) return *one;
        return unknown;
    }

private:
    static inline const BattleMode* all_ = nullptr;  // filled by the static modes before main() runs
    const BattleMode* next_;
};

}  // namespace talvenor
