#pragma once

#include "battle/actions/DamageActions.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// Deals damage at every interval. If IsRefreshWhenNormalAttackOrUseSkill is set, it lasts TimeIncrease
/// longer when its caster hits with a normal attack or uses a skill meanwhile.
class DarknessArise : public KSkill::DoCreateDamage {
public:
    float TimeIncrease = 1;
    bool IsRefreshWhenNormalAttackOrUseSkill = false;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;

private:
    void IsRefresh() { IsIncreasedTime_ = true; }
    bool IsIncreasedTime_ = false;
    UnitHook<&BaseCharacter::OnCreatedNormalAttackData, &DarknessArise::IsRefresh> strikes_;
    UnitHook<&CCharacter::OnUseSkill, &DarknessArise::IsRefresh> skills_;
};

}  // namespace talvenor
