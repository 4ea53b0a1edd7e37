#pragma once

#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/Action.h"
#include "battle/units/SoftCCValueType.h"

namespace talvenor {

struct SoftStat;

/// A number of a unit to change at once, by its name.
struct AttributeToChange {
    std::string PropertiesName;
    float NewValue = 0;  // added
    float percent = 0;   // of what the number is at that moment
};

/// A change of a stat for a while, by the stat's name.
struct AttributeSoftToChange {
    std::string PropertiesName;
    SoftCCValueTimer valueModify;
};

namespace KSkill {

ENUM(TypeModify, int, NONE = 0, BUFF = 1, DEBUFF = 2, BUFFCONST = 4, DEBUFFCONST = 5)

/// The changes of plain numbers that one action made. It remembers one change for each unit.
class ChangedNumbers {
public:
    void Change(const Ref<ICharacter>& unit, const AttributeToChange& change, const Visitors& extra);
    void TakeBack(const Ref<ICharacter>& unit, const std::vector<AttributeToChange>& changes);
    void TakeBackAll(const std::vector<AttributeToChange>& changes);
    void Forget() { changes_.clear(); }

private:
    Map<Ref<ICharacter>, float> changes_;
};

/// Changes stats of its targets: some for a while, some until it is taken back.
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
    struct Placed {
        const SoftStat* stat;
        SoftToken token;
    };
    bool IsLucky() const;
    Ref<SceneObject> ShowOn(const Ref<ICharacter>& target);
    void TakeBack(const Ref<ICharacter>& target);

    Ref<IAbilityExecuter> controller;
    Map<Ref<ICharacter>, std::vector<Placed>> caching_;
    ChangedNumbers AllCharacterModified;
};

/// Gives the caster what its targets lose.
class StealAttribute : public ModifierAttribute {
public:
    bool KeepStatsWhenTargetDead = true;
    float TimeSteal = 99;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void WhenTargetDead(const Ref<ICharacter>& unit) { stolen_.Remove(Ref<ICharacter>(unit)); }
    Map<Ref<ICharacter>, std::vector<Placed>> stolen_;  // the caster's tokens, by whom they come from
};

/// Changes plain numbers for a fixed time.
class ModifierAttributeOT : public ActionOverTime {
public:
    std::shared_ptr<VFXSettings> effectInTarget;
    std::vector<AttributeToChange> PropertiesChanged;
    float TimeExists = 4;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

private:
    float currentOverTime = 0;
    ChangedNumbers AllCharacterModified;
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
    Map<Ref<ICharacter>, float> caching_;
};

/// Lends its targets skill power.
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
