#pragma once

#include <memory>

#include "battle/actions/DamageActions.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

/// Makes Lionias faster as long as one of his targets has little HP left.
class LioniasPassive1 : public KSkill::ActionOverTime {
public:
    float HPPercentTrigger = 50;
    SoftCCValueTimer percentAttackSpeedBonus;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;

protected:
    virtual void DoIncrease();
    virtual void DoDecrease();
    virtual void Check(const Characters& targets);
    static bool IsAnyBelow(const Characters& targets, float percent);
    SoftToken AddSpeed(const SoftCCValueTimer& bonus) const;
    void RemoveSpeed(SoftToken& token) const;

    Ref<BaseCharacter> me_;

private:
    SoftToken speed_;
    bool isBonused_ = false;
    std::shared_ptr<VfxOnMarker> vfx_;
};

/// Also raises his critical rate.
class LioniasPassive1Level2 : public LioniasPassive1 {
public:
    SoftCCValueTimer percentCritcalRate;

protected:
    void DoIncrease() override;
    void DoDecrease() override;

private:
    SoftToken critical_;
};

/// Gives him a further speed bonus, which already begins when a target has more HP left.
class LioniasPassive1Level3 : public LioniasPassive1Level2 {
public:
    float HPTriggerLevel3 = 70;
    SoftCCValueTimer BonusWhenTrigger;

    void Reset() override;

protected:
    void Check(const Characters& targets) override;

private:
    SoftToken further_;
};

/// Scratches that deal damage over time and may be critical. The first critical one adds another scratch.
class LioniasUltimateLv2 : public KSkill::DoCreateDamage {
public:
    bool UseSetting = true;  // uses PercentCriticalRate, not the caster's rate
    FlatValue PercentCriticalRate;
    FlatValue FactorDamageCritical = 2;

    void Reset() override;
    void CreateDamage(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;

private:
    void Scratch(const Ref<BaseCharacter>& me, const Ref<BaseCharacter>& unit, float strength) const;
    bool isCrited_ = false;
};

}  // namespace talvenor
