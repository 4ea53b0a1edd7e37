#pragma once

#include <memory>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/values/SoftCCValueType.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Diggy's brew: heals more, the less HP somebody has, and makes everybody tougher who drinks of it.
struct DiggyBrew {
    float PercentAttack = 0;     // a share of his attack damage
    float PercentPerHpFall = 0;  // and so much of it more for each percent of HP that is missing
    SoftCCValueTimer Defense_;
    std::shared_ptr<VFXSettings> Vfx;

    void Give(const Ref<BaseCharacter>& diggy, const Characters& targets, const Visitors& extra) const;
};

class DiggyAbility1 : public HeroAbility {
public:
    DiggyBrew brew;
    Ref<TargetBehaviour> Term;
    void Initialize(AbilityController& controller) override;
};

/// A shield that heals those who still have it, once a second: his ultimate.
class DiggyShield : public KSkill::CreateShield, public IAbilityTag {
public:
    float PercentBasedOnOriginAttack = 0;  // shares
    float PercentHealingPerTick = 0;
    std::shared_ptr<VFXSettings> VfxHeal;

    AbilityTag A_Tag() const override { return AbilityTag::DiggyUltimate; }
    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;

protected:
    float CalculateFlatValueFromAttribute(KSkill::Caster caster, const Visitors& extra) override;

private:
    Characters shielded_;
    float strength_ = 0, time_ = 0;
    int heals_ = 0;
};

}  // namespace talvenor
