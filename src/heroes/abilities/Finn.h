#pragma once

#include "battle/services/GrievousWoundsManager.h"
#include "battle/values/SoftCCValueType.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// He gets warmer with every blow: stronger and faster, each up to a limit, for the rest of the battle.
class FinnAbility1 : public HeroAbility {
public:
    float attackDamageBonusPerStack = 0, attackDamageBonusCap = 0;  // percents
    float attackSpeedBonusPerStack = 0, attackSpeedBonusCap = 0;

    // For his signature.
    int stackCountPerAttack = 1;
    bool isMaxStack = false;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void OnAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&);
    SoftToken damage_, speed_;
};

/// The first unit that his ultimate strikes takes more, the more HP it has lost, and heals badly.
class FinnUltimateDamageNormalize : public ExtraNormalize {
public:
    float percentBonusByLostHp = 0;
    bool isMainTarget = true;  // his signature sets it anew for each use
    GrievousWounds GrievousWounds_;

    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override;
};

}  // namespace talvenor
