#pragma once

#include <utility>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Chiron's shield, which hurts attackers.
class ChironShield : public KSkill::CreateShield {
public:
    float PercentHPBasedOn = 0;          // the shield's strength, as a share of his maximum HP
    FlatValue PercentReflectionDamaged;  // damage to an attacker, as a share of Chiron's maximum HP
    DamageType TypeReflection{};
    float ReflecBonus_ = 0.01f;  // added to PercentReflectionDamaged, times Amount_
    int Amount_ = 1;             // which shield since his last ultimate this is, counted from 1

protected:
    float CalculateFlatValueFromAttribute(KSkill::Caster caster, const Visitors& extra) override;
    float Absorb(Shield& shield, Unit attacker, Unit victim, DamagedHasVistior& hit) override;

private:
    void Reflect(Unit attacker, Unit victim) const;
    Visitors extra_;
};

/// Counts a lesson for each blow that hits Chiron, up to MaxStack, and gives him a shield after every
/// StackTrigger lessons. His ultimate uses up the lessons.
class ChironAbility1 : public HeroAbility {
public:
    int MaxStack = 20, StackTrigger = 10;
    Ref<ChironShield> Shield_;

    /// Returns the number of lessons so far, and resets it.
    int TakeLessons() { return std::exchange(lessons_, 0); }

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void IncreaseConquest(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&);
    void GiveShield(int number);

    int lessons_ = 0;
    PooledList<Ref<ChironShield>> shields_;
    UnitHook<&BaseCharacter::OnTakeNormalAttackData, &ChironAbility1::IncreaseConquest> blows_;
};

/// Heals allies by a share of their own attack damage, which grows with Chiron's lessons. Taunts the enemies
/// around him.
class ChironUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> Targets;
    float PercentHealing = 0, PercentExtra = 0;  // shares of an ally's attack damage; the second per lesson
    float PercentExtraHealChiron = 0;            // he also heals himself by his own share, times this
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
