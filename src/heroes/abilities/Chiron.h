#pragma once

#include <utility>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Hurts whoever strikes it; the later it came, the more.
class ChironShield : public KSkill::CreateShield {
public:
    float PercentHPBasedOn = 0;          // shares, as the next one
    FlatValue PercentReflectionDamaged;  // of the maximum HP of whom it protects
    DamageType TypeReflection{};
    float ReflecBonus_ = 0.01f;  // for each shield so far
    int Amount_ = 1;             // which one it is

protected:
    float CalculateFlatValueFromAttribute(KSkill::Caster caster, const Visitors& extra) override;
    float Absorb(Shield& shield, Unit attacker, Unit victim, DamagedHasVistior& hit) override;

private:
    void Reflect(Unit attacker, Unit victim) const;
    Visitors extra_;
};

/// Learns from every blow; after so many lessons he has another shield. His ultimate spends what he has
/// learnt.
class ChironAbility1 : public HeroAbility {
public:
    int MaxStack = 20, StackTrigger = 10;
    Ref<ChironShield> Shield_;

    /// The lessons so far, which are forgotten now.
    int Spend() { return std::exchange(conquest_, 0); }

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void IncreaseConquest(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&);
    void Give(int number);

    int conquest_ = 0;
    PooledList<Ref<ChironShield>> shields_;
};

/// Heals his pupils by their own strength and what he has learnt, and draws the enemies to himself.
class ChironUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> Targets;
    float PercentHealing = 0, PercentExtra = 0;  // shares of their attack damage; the second for each lesson
    float PercentExtraHealChiron = 0;            // the same for himself, times this
    int RangeTaunt = 0;
    float TimeTaunt = 0;
    std::shared_ptr<VFXSettings> HealingEFfect_, EffectOnChiron_;

    AbilityTag A_Tag() const override { return AbilityTag::ChironUltimate; }
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController&) override { ViewUltimate::Remove(Ref<IAbilityTag>(this)); }
    void TurnOffVFX() override { TurnOff(HealingEFfect_, EffectOnChiron_); }

private:
    int SpendLessons() const;
};

}  // namespace talvenor
