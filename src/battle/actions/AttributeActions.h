#pragma once

#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/Action.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// A change to one of a unit's numbers, found by its name. It lasts until it is taken back.
struct AttributeToChange {
    std::string PropertiesName;
    float NewValue = 0;  // added
    float percent = 0;   // added, in percent of the current value
};

/// A temporary change to one of a unit's stats, found by its name.
struct AttributeSoftToChange {
    std::string PropertiesName;
    SoftCCValueTimer valueModify;
};

namespace KSkill {

ENUM(TypeModify, int, NONE = 0, BUFF = 1, DEBUFF = 2, BUFFCONST = 4, DEBUFFCONST = 5)

void Change(ChangedNumbers& changed, const Ref<ICharacter>& unit,
            const std::vector<AttributeToChange>& changes, const Visitors& extra);

/// Changes stats of its targets: `SoftProperties` for a while, `PropertiesChanged` until they are taken back.
class ModifierAttribute : public Action {
public:
    std::shared_ptr<VFXOnRig> effectInTarget;
    std::vector<AttributeToChange> PropertiesChanged;
    std::vector<AttributeSoftToChange> SoftProperties;
    float PercentCanModify = 100;  // the chance for each target
    TypeModify TypeBuff = TypeModify::NONE;
    bool IsResetWhenEndSkill = false;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    AppliedTokens<Stat> tokens_;
    ChangedNumbers AllCharacterModified;
};

/// Steals stats from its targets for the caster.
class StealAttribute : public ModifierAttribute {
public:
    bool KeepStatsWhenTargetDead = true;
    float TimeSteal = 99;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    /// Takes back from the caster what this use has stolen from the unit.
    void ReturnStats(const Ref<ICharacter>& target);

private:
    /// Lets the caster keep the stats of a dead unit until their time is over.
    void WhenTargetDead(const Ref<ICharacter>& unit);
    UnitHook<&CCharacter::OnRealDead, &StealAttribute::WhenTargetDead> victimDeaths_;
    AppliedTokens<Stat> stolen_;  // given to the caster, each with its victim as source
};

class ModifyAttackRange : public Action {
public:
    FlatValue range;
    bool IsResetWhenCompleted = false;
    std::shared_ptr<VFXOnRig> _Vfx;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    ChangedNumbers changed_;
};

/// Raises its targets' skill power.
class SpellPower : public Action {
public:
    bool IsRemoveWhenEndSkill = false;
    std::shared_ptr<UpgradePowerSpell> upgradePowerSpell;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    struct Lent {
        Ref<Object> owner;
        Ref<ICharacter> unit;
        std::shared_ptr<UpgradePowerSpell> power;
    };
    std::vector<Lent> lent_;
};

}  // namespace KSkill
}  // namespace talvenor
