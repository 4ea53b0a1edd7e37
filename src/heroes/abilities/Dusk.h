#pragma once

#include <memory>

#include "battle/actions/Marks.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/units/UnitValues.h"
#include "battle/values/BasicAttackData.h"
#include "battle/values/ResultDamaged.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// His javelins stay in their victims. When there are enough in one, he pulls them all out.
class DuskAbility1 : public HeroAbility {
public:
    AcuityElement AcuityConfig;
    FlatValue DamagePerJavelin;  // percents of his attack damage
    DamageType DmgType{};
    bool IsLevel2 = false;
    FlatValue PercentDefense;  // what each changes of its victim's defence
    bool IsLevel3 = false;
    TimerValue Stun;
    std::shared_ptr<VFXSettings> withdrawJavelinVfxSettings;

    Event<void(const Ref<ICharacter>&)> OnAddAcuityToTarget, OnRemoveAcuityFromTarget;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(AcuityConfig.JavelinFX, withdrawJavelinVfxSettings); }

private:
    void IncreaseStack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, BasicAttackData&,
                       const ResultDamaged&) {
        if (attacker == Owner_) AddJavelin(victim);
    }
    void IncreaseStackFromAnotherSkill(const Ref<IAbilityExecuter>& caster, const Characters& targets);
    void AddJavelin(const Ref<ICharacter>& target);
    void Weaken(const Ref<ICharacter>& target);
    void WithdrawJavelin(const Ref<ICharacter>& target);
    void LoseJavelins(const Ref<ICharacter>& target);

    AcuityManager AcuityManager_;
    Placed<SoftStat> weakened_;
    UnitHook<&CCharacter::OnRealDead, &DuskAbility1::LoseJavelins> pierced_;
};

/// His signature's: pulling out hurts great enemies greatly, in a blow of its own.
class DuskSign30Ability1DamageNormalize : public ExtraNormalize {
public:
    void LoadData(const Ref<BaseCharacter>& owner, float percentBonusByMaxHp, float percentAttackDamageCap);
    float CalculateExtraWithData(const FlatValue& x, const Ref<Object>& data) override;

private:
    Ref<BaseCharacter> Owner_;
    float percentBonusByMaxHp_ = 0, percentAttackDamageCap_ = 0;
};

}  // namespace talvenor
