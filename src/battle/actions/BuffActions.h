#pragma once

#include "battle/services/HealingSystem.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

class CharacterCustomEffectSettings;
class VFXSettings;

/// A state to put a unit into, and for how long.
struct HarCCAttribute {
    std::string PropertiesName;
    CCValueTimer valueModify;

    std::string ToString() const;
};

namespace KSkill {

/// Changes the attack speed of its targets. The numbers are subtracted: positive ones slow a unit down. When
/// the skill ends, the caster's newest change of itself ends, too.
class BuffAttackSpeed : public Action {
public:
    FlatValue Percent, Flat;
    float Duration = 5;
    bool DecreaseBasedOnTime = false;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    AppliedTokens<Stat> newest_;
};

/// Does the same as BuffAttackSpeed, but after Remove or Reset all remaining changes stay until they run out.
class DebuffDecreaseAttackSpeed : public BuffAttackSpeed {
public:
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
};

/// Puts its targets into states by name: "Stun", "Immune", "AirBone".
class BuffHardCC : public Action {
public:
    std::vector<HarCCAttribute> HardProperties;
    bool IsResetWhenEndAbility = false;
    std::shared_ptr<VFXSettings> EffectAtTarget;
    std::string CameraShake;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    AppliedTokens<HardState> placed_;
};

/// Raises the damage of some types that its targets take.
class TakeMoreDamage : public Action {
public:
    FlatValue Percent;  // a share: 0.25 is 25%
    DamageType dmgType{};

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    int RecalCulate(float damage, DamageType type, bool, const Ref<BaseCharacter>&,
                    const Ref<BaseCharacter>&);
    UnitHook<&BaseCharacter::OnRecalculateDamaged, &TakeMoreDamage::RecalCulate> hooked_;
    Visitors extra_;  // collected by Act until the next Reset
};

/// Heals its targets by a percentage of the caster's attack damage, and by a percentage of the caster's HP.
class BuffHpBasedOnOwnerHp : public Action, public IAbilityTag {
public:
    AbilityTag _Tag = AbilityTag::NONE;
    FlatValue PercentHPBasedOnCaserAttackDamage, HPPercent;
    bool BasedOnCaster = true;
    EBuffHPType _Type = EBuffHPType::Maximum;
    FlatValue PercentHpChangedToShield;
    std::shared_ptr<CharacterCustomEffectSettings> targetEffectSettings;

    AbilityTag A_Tag() const override { return _Tag; }
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Raises the maximum HP of its targets for the rest of the battle.
class IncreaseMaxHP : public Action {
public:
    FlatValue PercentMaxHP;  // a share: 0.25 is 25%
    FlatValue FlatMaxHP;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Tracks which units enter an area, which leave it and, at each interval, which are inside.
class BuffInsideShape : public ActionOverTime {
public:
    float Interval = 1;
    float TimeExists = 2;

    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    virtual void ExecuteWhenCompleted(Caster caster, const Characters& inside, const Visitors& extra) = 0;
    virtual void ExecuteCharacterInPlace(Caster caster, const Characters& inside, const Visitors& extra) = 0;
    virtual void ExecuteCharacterIntoPlace(Caster caster, const Characters& came, const Visitors& extra) = 0;
    virtual void ExecuteCharacterMoveToOutSide(Caster caster, const Characters& went,
                                               const Visitors& extra) = 0;

    Characters CharacterInPlace;
    float currentOverTime = 0;
    int amount = 0;  // intervals so far

private:
    Characters moved_;
};

}  // namespace KSkill
}  // namespace talvenor
