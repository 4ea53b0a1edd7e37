#pragma once

#include "battle/BattleMode.h"

namespace talvenor {

class BaseCharacter;
class GameManager;

/// In some modes units go on with the HP and fury that their last battle left them.
class SavedStates {
public:
    explicit SavedStates(const GameManager& battle);
    /// When the battle begins, in the way of its mode.
    void Restore(AIController& unit) const;
    /// As its run tells.
    void RestoreOfRun(AIController& unit) const;
    /// Only HP and fury, however often it is asked.
    void ShowWounds(AIController& unit) const;
    /// Whoever lived on with a single point still has it.
    static void SetHp(BaseCharacter& unit, float share);

private:
    const BattleHeroInfo* Find(AIController& unit) const;

    const GameManager& battle_;
    const BattleModeTraits& mode_;
    BattleRun run_;
};

}  // namespace talvenor
