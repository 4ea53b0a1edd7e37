#pragma once

#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/units/UnitValues.h"
#include "battle/values/BasicAttackData.h"
#include "battle/values/ResultDamaged.h"
#include "battle/values/UnitHook.h"
#include "engine/values/Map.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Javelins that stick in a unit until there are enough of them.
class AcuityElement : public Object {
public:
    std::shared_ptr<VFXSettings> JavelinFX;
    int Amount = 0;
    float TotalTime = 0;

    Ref<ICharacter> target, Owner;
    int CurrentJavelin_ = 0;
    float CurrentTime_ = 0;

    void IncreaseStack();
    bool IsTrigger() const { return CurrentJavelin_ == Amount || TotalTime < CurrentTime_; }
};

class AcuityManager {
public:
    /// Adds a javelin to a unit. Returns true if its javelins are due to be pulled out.
    bool ApplyAcuity(const Ref<ICharacter>& target, const AcuityElement& original);
    /// Advances the time, and returns the javelins that are due to be pulled out.
    const std::vector<std::shared_ptr<AcuityElement>>& DoUpdate(float deltaTime);
    void RemoveAcuity(const Ref<ICharacter>& target);
    int JavelinsIn(const Ref<ICharacter>& target) const;

private:
    PooledMap<Ref<ICharacter>, std::shared_ptr<AcuityElement>> AllAcuityElement;
    std::vector<std::shared_ptr<AcuityElement>> ready_;
};

/// Leaves a javelin in each unit that Dusk hits. When there are enough in one unit, he pulls them all out,
/// which hurts it.
class DuskAbility1 : public HeroAbility {
public:
    AcuityElement AcuityConfig;
    FlatValue DamagePerJavelin;  // percent of his attack damage
    DamageType DmgType{};
    bool IsLevel2 = false;
    FlatValue PercentDefense;  // how each javelin changes its victim's defence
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
    AppliedTokens<Stat> weakened_;
    UnitHook<&CCharacter::OnRealDead, &DuskAbility1::LoseJavelins> pierced_;
    UnitHook<&BaseCharacter::OnNormalAttackHitted, &DuskAbility1::IncreaseStack> blows_;
};

/// For Dusk's signature item: pulling out the javelins also deals damage based on the victim's maximum HP, as
/// a separate hit.
class DuskSign30Ability1DamageNormalize : public ExtraNormalize {
public:
    void LoadData(const Ref<BaseCharacter>& owner, float percentBonusByMaxHp, float percentAttackDamageCap);
    float CalculateExtraWithData(const FlatValue& x, const Ref<Object>& data) override;

private:
    Ref<BaseCharacter> Owner_;
    float percentBonusByMaxHp_ = 0, percentAttackDamageCap_ = 0;
};

}  // namespace talvenor
