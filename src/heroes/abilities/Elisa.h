#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Elisa's ultimate. Enemies ignore her for a moment when she uses it.
class ElisaUltimate : public UltimateSkill {
public:
    void DoUseSkill() override;
};

/// Marks an enemy, and teleports Elisa next to it a moment later.
class ElisaUltimateAbility : public HeroAbility {
public:
    Ref<TargetBehaviour> ultTargetFinder;
    Ref<FindPointToMove> poitionToTele;
    float delayBeforeTele = 0;
    float delayEndVfxOnMarkedTarget = 0;  // seconds after the teleport
    std::shared_ptr<VFXSettings> vfxAtTelePositionSettings, vfxOnMarkedTargetSettings;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController&) override { TurnOffVFX(); }
    void TurnOffVFX() override { TurnOff(vfxOnMarkedTargetSettings); }

private:
    Ref<ICharacter> FindTarget() const;
    void Teleport();

    Ref<ICharacter> target_;
    float currentOverTime_ = 0;
    bool isTeleported_ = false;
};

/// For Elisa's signature item, which marks the enemy that she attacks. If the ultimate hits the marked enemy,
/// it deals more damage; otherwise the marked enemy is hit as well. If the victim has less than
/// percentHpMainForUltOthers percent of its HP, the totalUltExtraTarget weakest enemies are hit, too.
class ElisaUltimateDamageNormalize : public ExtraNormalize {
public:
    void LoadData(const Ref<BaseCharacter>& owner, float percentDameBonusOnMain,
                  float percentDameOnMarkedTarget, const Ref<BaseCharacter>& markedTarget,
                  int totalUltExtraTarget, float percentHpMainForUltOthers, float percentDameUltOthers,
                  const std::shared_ptr<VFXSettings>& ultDameVfxSettings);
    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;

private:
    void HurtTheWeakest(const Ref<ICharacter>& victim, float damage) const;
    void CreateDamage(const Ref<ICharacter>& unit, float damage) const;
    void ShowHit(const Ref<ICharacter>& unit) const;

    Ref<BaseCharacter> Owner_, markedTarget_;
    float percentDameBonusOnMain_ = 0, percentDameOnMarkedTarget_ = 0;
    int totalUltExtraTarget_ = 0;
    float percentHpMainForUltOthers_ = 0, percentDameUltOthers_ = 0;
    std::shared_ptr<VFXSettings> ultDameVfxSettings_;
};

/// Strengthens Elisa's blows while a target has less than MaxPercentHp percent of its HP. The less HP it has,
/// the stronger they are.
class ElisaPassive1Level1 : public KSkill::ActionOverTime {
public:
    FlatValue MaxPercentIncrease, MinPercentIncrease;  // 0.2 is 20%
    float MaxPercentHp = 50, MinpercentHp = 20;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;

protected:
    virtual void Raise(float share) { currentPercent_ = share; }

private:
    float Calculate() const;
    void ModifyNormalAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack);

    Ref<ICharacter> target_;
    float currentPercent_ = 0;
    UnitHook<&BaseCharacter::OnNormalAttackWhenDo, &ElisaPassive1Level1::ModifyNormalAttack> bonused_;
};

/// Strengthens not only Elisa's blows but also her skills.
class ElisaPassive1Level3 : public ElisaPassive1Level1 {
public:
    UpgradePowerSpell upgradePowerSpell;  // what her skills gain; its factors rise as her blows do

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void Raise(float share) override;

private:
    Ref<ICharacter> elisa_;
    std::shared_ptr<UpgradePowerSpell> upgrade_;
};

}  // namespace talvenor
