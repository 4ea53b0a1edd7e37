#pragma once

#include "battle/services/GrievousWoundsManager.h"
#include "battle/values/SoftCCValueType.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Raises Finn's attack damage and attack speed with every blow, each up to a limit.
class FinnAbility1 : public HeroAbility {
public:
    float attackDamageBonusPerStack = 0, attackDamageBonusCap = 0;  // percent
    float attackSpeedBonusPerStack = 0, attackSpeedBonusCap = 0;

    // Used by his signature item.
    int stackCountPerAttack = 1;
    bool isMaxStack = false;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void OnAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&);
    SoftToken damage_, speed_;
    UnitHook<&BaseCharacter::OnNormalAttackWhenDo, &FinnAbility1::OnAttack> blows_;
};

/// Makes the first unit that Finn's ultimate hits take more damage, the more HP it has lost. This unit then
/// receives less healing.
class FinnUltimateDamageNormalize : public ExtraNormalize {
public:
    float percentBonusByLostHp = 0;
    bool isMainTarget = true;  // his signature item sets it again for each use
    GrievousWounds GrievousWounds_;

    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;
};

}  // namespace talvenor
