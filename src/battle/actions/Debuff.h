#pragma once

#include <memory>

#include "battle/skills/Action.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

/// A debuff that an ability puts on its targets. Percents are of the stat's base value, times in seconds.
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
/// Has no effect of its own: Debuff::Apply only checks whether the target resists.
class D_Grievous : public IDebuffData {
public:
    D_Grievous(float time, float decrease) : PercentDecreaseHealing(decrease), Time(time) {}
    float PercentDecreaseHealing, Time;
};

/// Applies slows and weaker defences, and keeps track of them during a battle.
struct Debuff {
    using Data = std::shared_ptr<const IDebuffData>;

    /// Applies a debuff. Returns false if the target resisted it. If it returns true, some stats may still
    /// have resisted their change.
    static bool Apply(const Data& data, const Ref<ICharacter>& target, const Ref<Object>& source);
    static void Remove(const Data& data);
    /// Forgets all debuffs. Their effects on units run out by themselves.
    static void Clear();
};

namespace KSkill {

/// Frees its targets of damage over time, most crowd control and some weakened stats.
class RemoveNegativeEffect : public Action {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace KSkill
}  // namespace talvenor
