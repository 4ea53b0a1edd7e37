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

/// All that battles ask about a mode. What one leaves out is as in any battle.
struct BattleModeTraits {
    using Setup = BattleSetup;
    using SavedTeams = Map<int, Map<int, Text>>;
    using Outcome = std::function<void(bool isAllowed)>;
    using Battle = std::shared_ptr<FinishedBattle>;
    struct Spoils {
        int gold = 0;                                       // of all enemies together
        std::vector<std::pair<ItemRewardType, int>> items;  // in the order they fall
    };

    GameMode mode = GameMode::NONE;

    // --- Its team
    /// What is different while it is set up: MakeState<STTowerState>.
    std::shared_ptr<STBaseState> (*setupState)() = nullptr;
    /// Whom the player has saved for it: instance ids by team and slot. None: TeamRecords know it, or its
    /// run.
    SavedTeams (*savedTeams)(const ClientDataPlayer&, const Setup&) = nullptr;
    BattleRun (*run)(const ClientDataPlayer&, const Setup&) = nullptr;

    // --- The battle
    void (*begin)(Setup&, const Outcome& started) = nullptr;  // asks the game server
    int scenery = 0;                                          // one of ArenaManager's; 0: what is there
    int replayScenery = 0;                                    // 0: the same
    /// Bosses are never beaten. Of some the damage counts that they have taken; of others its share of all
    /// that they can take, by this table: a whole server fights them, and they wait for nobody.
    bool countsDamage = false;
    const BossRewardTable& (*shareRewards)() = nullptr;
    ReplayType shareInReplay = ReplayType::WORLD_BOSS_DAMAGE;  // what a recording calls it
    /// What falls from its enemies. None: nothing before the result.
    Spoils (*spoils)() = nullptr;
    bool hasRounds = false;   // three battles, each with teams of its own: TeamBattles
    bool tellsRound = false;  // on the screen
    bool isSandbox = false;   // nobody counts the time, and everybody comes back
    bool hasWayOut = true;
    bool hasSecondTry = true;  // not where a battle is counted when it begins
    /// Gives a unit back what its last battle has left it. None: as the run tells.
    void (*restore)(AIController& unit) = nullptr;

    // --- Its end
    void (*report)(BattleReport&, const Battle&) = nullptr;  // to the game server
    void (*showResult)(PopupResult&) = nullptr;              // what only this mode has
    std::vector<UIDialogName> wayBack;                       // each over the last
    std::string_view menuMusic = "Music_Tower_Menu";         // there
    /// Quests that tell with the result how far they are: by a word in their name, or by what they ask for.
    std::string_view questWord;
    std::vector<AchievementID> questGoals;
    bool isLogForOthers = false;  // it calls the player himself the opponent

    BattleRun RunOf(const ClientDataPlayer& me, const Setup& setup) const {
        return run ? run(me, setup) : BattleRun();
    }
    bool HasBoss() const { return countsDamage || shareRewards; }
    /// Heroes come with what their last battle has left them.
    bool KeepsWounds() const { return run || restore; }
};

/// A mode is one file in the folder of its feature, which registers it:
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
    static inline const BattleMode* all_ = nullptr;  // modes register before anything asks for them
    const BattleMode* next_;
};

}  // namespace talvenor
