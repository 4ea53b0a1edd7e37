#pragma once

#include "battle/actions/ReactiveArmor.h"
#include "battle/actions/ShieldActions.h"
#include "battle/actions/SubAction.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Timble's shield, whose strength depends on his attack and his defence.
class TimbleShieldByAttackOrDefense : public KSkill::BuffShield {};

/// Raises Timble's defence and recovery for a while with every blow that hits him. At the highest level, he
/// also gets a shield now and then while these bonuses are at their limit.
class TimbleAbility1 : public HeroAbility {
public:
    int maxStack = 6;
    float stackDuration = 8;
    float percentRecoveryBonusPerStack = 0, percentDefenseBonusPerStack = 0;
    bool isAbilityLv3 = false;
    Ref<TimbleShieldByAttackOrDefense> timbleShieldConfig;
    float shieldCooldown = 0;  // seconds after a shield before he can get another

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void OnReceiveNormalAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&);
    void UpdateStack(int count);

    int currentStack_ = 0;
    float currentStackDuration_ = 0, currentShieldCooldown_ = 0;
    bool isShielded_ = false;
    SoftToken recovery_, defense_;
    UnitHook<&BaseCharacter::OnTakeNormalAttackData, &TimbleAbility1::OnReceiveNormalAttack> blows_;
};

}  // namespace talvenor
