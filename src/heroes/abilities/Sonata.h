#pragma once

#include <memory>

#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Blesses the allies in the first places of the formation. The first heavy hit on a blessed ally hurts it
/// less, and also heals it.
class SonataAbility1 : public HeroAbility {
public:
    float PercentDamagedTrigger = 0;  // how heavy a hit has to be, as a share of the maximum HP
    float percentReduce = 0;          // the share of its damage that is taken away
    int IndexFormation = 0;           // the last place that is blessed
    std::shared_ptr<VFXSettings> Vfx_, VfxBlessing_;
    float PercentHealing = 0;  // a share of her attack damage

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(Vfx_, VfxBlessing_); }

    /// Blesses an ally if it has one of the first places of the formation. Her signature item also calls this
    /// for allies that she has revived.
    virtual void Setup(const Ref<ICharacter>& ally);

private:
    int ReduceDamage(float damage, DamageType, bool, const Ref<BaseCharacter>&,
                     const Ref<BaseCharacter>& ally);
    void Unbless(const Ref<ICharacter>& ally);

    UnitHook<&BaseCharacter::OnCharacterReceiveDamage, &SonataAbility1::ReduceDamage> blessed_;
    UnitHook<&CCharacter::OnRealDead, &SonataAbility1::Unbless> deathHooks_;
};

/// Fires when the owner has enough fury and there is a dead ally to revive.
class SonataUltimateTrigger : public SkillTrigger, public ISummon {
public:
    float ManaRequest = 100;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void Exit(Skill& skill) override;
    Ref<ICharacter> AddCharacter(const Ref<ICharacter>& unit) override { return unit; }

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void CheckFury();
    void SomebodyDied(const Ref<SceneObject>& body);
};

/// Chooses the strongest dead ally, and reserves it so that no other unit revives it meanwhile.
class SonataUlti : public UltimateSkill {
public:
    void DoUseSkill() override;
    void SkillComplete() override;
    void Exit() override;
    /// Hands the chosen ally over to the ability.
    Ref<BaseCharacter> TakeOver() { return std::exchange(BeResurrect_, nullptr); }

private:
    void Release();
    Ref<BaseCharacter> BeResurrect_;
};

/// Revives the ally that SonataUlti has chosen, on a free cell near where it fell.
class SonataUltimate : public HeroAbility, public IAbilityTag {
public:
    std::shared_ptr<VFXSettings> Vfx_;
    float PercentMaxHp = 0;  // the HP of the revived unit, as a share of its maximum
    float FactorAttack = 0;  // the limit for this HP, as a multiple of Sonata's attack damage
    float WaitToReborn = 1;
    float PercentManaRestore = 0;  // its fury is multiplied by this

    AbilityTag A_Tag() const override { return AbilityTag::SonataUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(Vfx_); }

private:
    void Revive();

    Ref<BaseCharacter> beResurrect_;
    Vector2Int gridSummon_{0};
    float currentTime_ = 0;
};

}  // namespace talvenor
