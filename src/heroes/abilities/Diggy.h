#pragma once

#include <memory>

#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/values/SoftCCValueType.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Diggy's brew, which raises the defence of units and heals them. Missing HP of a unit raises its healing,
/// and that of the units after it.
struct DiggyBrew {
    float PercentAttack = 0;     // the healing, as a share of his attack damage
    float PercentPerHpFall = 0;  // how much each percent of missing HP raises the healing, as a share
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

/// Diggy's ultimate: a shield that heals its holders once a second.
class DiggyShield : public KSkill::CreateShield, public IAbilityTag {
public:
    float PercentBasedOnOriginAttack = 0;  // the shield's strength, as a share of his base attack damage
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
