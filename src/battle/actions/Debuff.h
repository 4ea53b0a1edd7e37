#pragma once

#include <memory>

#include "battle/skills/Action.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

/// What an ability weakens its targets with. Percents of the stat's base value; times in seconds. The same
/// record on the same unit starts its effect anew.
class IDebuffData {
public:
    virtual ~IDebuffData() = default;
};
class D_Slow : public IDebuffData {
public:
    D_Slow(float time, float attackSpeed, float movementSpeed)
        : PercentDecreaseAttackSpeed(attackSpeed), PercentDecreaseMovementSpeed(movementSpeed), Time(time) {}
    float PercentDecreaseAttackSpeed, PercentDecreaseMovementSpeed, Time;
};
class D_Def : public IDebuffData {
public:
    D_Def(float time, float defense) : PercentDef(defense), Time(time) {}
    float PercentDef, Time;
};
/// Only asks the target's resistance: wounds that heal badly have a manager of their own.
class D_Grievous : public IDebuffData {
public:
    D_Grievous(float time, float decrease) : PercentDecreaseHealing(decrease), Time(time) {}
    float PercentDecreaseHealing, Time;
};

/// Slows and weakened defences, as long as the battle knows them.
struct Debuff {
    using Data = std::shared_ptr<const IDebuffData>;

    /// False when the target's resistance stopped it. It is asked twice.
    static bool Apply(const Data& data, const Ref<ICharacter>& target, const Ref<Object>& source);
    static void Remove(const Data& data);
    /// Forgets the records; what lies on units runs out by itself.
    static void Clear();
};

namespace KSkill {

/// Frees its targets of crowd control, weakened stats and damage over time.
class RemoveNegativeEffect : public Action {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace KSkill
}  // namespace talvenor
