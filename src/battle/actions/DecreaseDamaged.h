#pragma once

#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

class EffectBehaviour;
class VFXSettings;
struct BasicAttackData;

namespace KSkill {

/// Lowers the damage that its targets take, by a flat amount and a percentage.
class DecreaseDamaged : public Action {
public:
    bool IsResetWhenEndSkill = false;
    FlatValue FlatDecrease, PercentDecrease;
    DamageType type = DamageType::All;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    using Hero = const Ref<BaseCharacter>&;
    virtual void Setup(Hero unit);
    virtual void UnSet(Hero unit);
    int RecalculateDamageCharacterReceive(float amount, DamageType, bool, Hero attacker, Hero victim);
    int PrevCalculateDamaged(float amount) const;

    Characters cachingBuff;
    Visitors cachingSpellPower;
};

/// Lowers the damage that the caster takes from all units except its targets.
class DecreaseDamageExclusive : public DecreaseDamaged {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    int ReduceOthers(float amount, DamageType, bool, Hero attacker, Hero victim);
    UnitHook<&BaseCharacter::OnRecalculateDamaged, &DecreaseDamageExclusive::ReduceOthers> hooked_;
};

/// Lowers the damage that its targets take while the caster lives. If the damage is of the given type, the
/// caster takes the difference.
class AbsorbDamageTeamate : public DecreaseDamaged {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;

protected:
    void Setup(Hero unit) override;
    void UnSet(Hero unit) override;

private:
    int TakeDamageForTeammate(float amount, DamageType kind, bool, Hero attacker, Hero victim);
    Ref<BaseCharacter> caster_;
};

/// Lowers the damage of normal attacks from the front by `PercentDecrease`, and from the sides by
/// `SideDecrease`.
class DecreaseDamagedBasedOnAngle : public DecreaseDamaged {
public:
    float Angle = 0;      // of the whole cone in front, in degrees
    float AngleSide = 0;  // a side attack comes from less than this angle off the front
    FlatValue SideDecrease;
    std::shared_ptr<VFXSettings> ShieldInConfig;

protected:
    void Setup(Hero unit) override;
    void UnSet(Hero unit) override;

private:
    void Recalculate(Hero attacker, Hero defender, BasicAttackData& attack);
    Ref<EffectBehaviour> EffectInGame;
};

/// Works like DecreaseDamaged, but before most other changes of the damage.
class AbsorbDamaged : public DecreaseDamaged {
protected:
    void Setup(Hero unit) override;
    void UnSet(Hero unit) override;
    virtual int Absorb(float amount, DamageType, bool, Hero attacker, Hero victim);
};

}  // namespace KSkill
}  // namespace talvenor
