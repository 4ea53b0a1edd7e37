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

/// What a rune does for its hero during a battle: an effect for each thing that runes can change.
class RuneBehaviour : public Object {
public:
    Ref<BaseCharacter> Target;
    float value = 0;
    float duration = 0;  // seconds of the battle until a late effect acts
    float timeUpdate = 0;

    /// A new one; `Holder_Value` does nothing.
    static std::shared_ptr<RuneBehaviour> Create(Rune::RuneAttributeKey key);

    /// The hero is chosen for a battle.
    virtual void OnApplyToBattleHero(BattleHeroInfo& /*hero*/) const {}
    /// The hero is ready for the battle, as its last one has left it.
    virtual void OnInit() {}
    virtual void OnBattlePhase() {}
    /// Each step while the hero lives.
    virtual void OnUpdate(float deltaTime, int /*timeBattleRemaining*/) { timeUpdate += deltaTime; }
    /// Each step while no other hero of the player has less HP.
    virtual void OnUpdateWeaknessHPTarget(float deltaTime, int /*timeBattleRemaining*/) {
        timeUpdate += deltaTime;
    }
    virtual void OnEndBattle() {}
    /// Its unit is going.
    virtual void OnDestroy() {}

protected:
    /// Changes a stat from now on, longer than any battle takes.
    void Change(Stat stat, float percent, float flat);
    /// Gives back a share of the whole HP at once, which counts as no heal.
    void Recover(float percent);
};

}  // namespace talvenor
