#pragma once

#include <memory>

#include "battle/actions/DamageActions.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Strengthens QQTrox's next blow after every stackTrigger blows: it reaches farther and hits harder.
class QQTroxAbility1 : public HeroAbility {
public:
    int stackTrigger = 3;
    int attackRangeBonus = 1;
    Ref<KSkill::Action> increaseNormalAttackDamaged;  // not against the world boss
    std::shared_ptr<CharacterCustomEffectSettings> characterCustomEffectSettings;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void OnCompleteNormalAttack(const Ref<ICharacter>& unit);
    void StartEmpoweredAttack();
    void EndEmpoweredAttack();
    int currentStack_ = 0;
    bool isAttackEnhance_ = false;
    UnitHook<&BaseCharacter::OnCompletedNormalAttack, &QQTroxAbility1::OnCompleteNormalAttack> blows_;
};

/// Damage that is multiplied by PercentAfterFirstUltiamte if `Amount` is at least 2.
class QQTroxUltimateDamaged : public KSkill::CreateDamage {
public:
    int Amount = 0;
    float PercentAfterFirstUltiamte = 1;
    DamagedHasVistior CalculateFlatValueFromAttribute(KSkill::Caster caster, const Visitors& extra) override;
};

}  // namespace talvenor
