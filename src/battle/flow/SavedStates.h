#pragma once

#include "battle/BattleMode.h"

namespace talvenor {

class BaseCharacter;
class GameManager;

/// Restores units in modes where wounds last from one battle to the next.
class SavedStates {
public:
    explicit SavedStates(const GameManager& battle);
    /// Restores a unit when the battle begins, in the way of its mode.
    void Restore(AIController& unit) const;
    /// Restores a unit from the mode's run.
    void RestoreOfRun(AIController& unit) const;
    /// Restores only HP and fury, so it may be called again and again.
    void ShowWounds(AIController& unit) const;
    /// Sets the HP to a share of the maximum: at least 1, unless the share is 0.
    static void SetHp(BaseCharacter& unit, float share);

private:
    const BattleHeroInfo* Find(AIController& unit) const;

    const GameManager& battle_;
    const BattleModeTraits& mode_;
    BattleRun run_;
};

}  // namespace talvenor
