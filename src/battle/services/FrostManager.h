#pragma once

#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/TargetBehaviour.h"
#include "engine/core/Event.h"
#include "engine/values/Map.h"

namespace talvenor {

namespace KSkill {
class FrostAction;
}

/// The frost on a unit. Further frost adds a stack and restarts the time. With `Amount` stacks, the unit
/// freezes.
class FrostEffect : public Object {
public:
    int Amount = 0;                     // how many stacks freeze the unit
    bool IsMeleeIncreaseStack = false;  // melee attacks on the unit add stacks, too
    std::shared_ptr<VFXSettings> effectInCaster;
    float TimeExist = 0;

    // The state on a unit.
    int current = 0;
    float CurrentTime_ = 0;
    Ref<ICharacter> target;
    Ref<KSkill::FrostAction> Owner;

    bool IsTrigger() const { return Amount == current; }
    void Setup(const Ref<ICharacter>& unit);
    void Release();

private:
    void onTakeMele(const Ref<ICharacter>& attacker, const Ref<ICharacter>& beAttack);
};

/// The frost on all units of this battle: one record for each unit, even if several units have caused it.
class FrostManager {
public:
    using Unit = const Ref<ICharacter>&;

    /// Adds a stack, and returns true if the caller has to freeze the unit now.
    static bool ApplyFrost(Unit target, const FrostEffect& frost);
    static void InvokeAfterActToTarget(Unit target);
    static void RemoveFrost(Unit target);
    /// Returns true if a unit still carries the frost of an action. The action is still needed then, because
    /// a later hit may freeze the unit.
    static bool HasFrozenUnits(const KSkill::FrostAction& action);
    static void DoUpdate(float deltaTime);
    static void Clear();

    static Event<void(const FrostEffect&)>& OnTargetAfterSubAction();
};

}  // namespace talvenor
