#pragma once

#include <memory>

#include "battle/values/Stat.h"
#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;
struct BattleHeroInfo;
namespace Rune {
enum class RuneAttributeKey : int;
}

/// An effect of runes on their hero during a battle.
class RuneBehaviour : public Object {
public:
    Ref<BaseCharacter> Target;
    float value = 0;
    float duration = 0;  // seconds from the start of the battle until an effect begins or ends
    float timeUpdate = 0;

    /// Creates the effect for a key; `Holder_Value` does nothing.
    static std::shared_ptr<RuneBehaviour> Create(Rune::RuneAttributeKey key);

    /// Changes the data of a hero before a battle. The game doesn't call this yet.
    virtual void OnApplyToBattleHero(BattleHeroInfo& /*hero*/) const {}
    /// Called when the hero is ready for the battle, with the HP and fury left from the last one.
    virtual void OnInit() {}
    virtual void OnBattlePhase() {}
    /// Called in each step while the hero lives.
    virtual void OnUpdate(float deltaTime, int /*timeBattleRemaining*/) { timeUpdate += deltaTime; }
    /// Called in each step for the player's hero with the least HP.
    virtual void OnUpdateWeaknessHPTarget(float deltaTime, int /*timeBattleRemaining*/) {
        timeUpdate += deltaTime;
    }
    virtual void OnEndBattle() {}
    /// Called when the hero's unit is destroyed.
    virtual void OnDestroy() {}

protected:
    /// Changes a stat for the rest of the battle.
    void Change(Stat stat, float percent, float flat);
    /// Restores a percentage of the maximum HP without buffs. This doesn't count as healing.
    void Recover(float percent);
};

}  // namespace talvenor
