#pragma once

#include <memory>

#include "battle/actions/Burns.h"
#include "battle/services/DamageListeners.h"
#include "battle/services/GrievousWoundsManager.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Pulse.h"

namespace talvenor {

/// Marks the units that she hurts for a while. Those that die while marked make her stronger and give fury.
class AtharinaAbility1 : public HeroAbility, public IHurt {
public:
    float PercentAttackReceive = 0;  // of a dead unit's base attack; at most doubles hers
    int ManaReceive = 0;
    float TimeMarked = 3, TimeToRemarked = 10;  // seconds that a mark lasts, and then until the next
    std::shared_ptr<VFXSettings> Vfx_;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void Hurt_(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
               DamagedHasVistior& damage) override;

private:
    struct Mark {
        Ref<ICharacter> unit;
        float CurrentTIme = 0, CurrentRemarked = 0;  // seconds since the mark began, and since it ended
    };
    void Advance(Mark& mark, float deltaTime) const;
    void Reward(const Ref<ICharacter>& fallen);

    PooledList<Mark> marks_;
    SoftToken Attack_;
};

/// Whirls, and at every tick cuts some of the units around her, which then receive less healing. Ends early
/// if she is stunned, silenced or the like.
class AtharinaUltimateAbility : public BodilyAbility {
public:
    Ref<TargetBehaviour> Terms;
    std::shared_ptr<VFXSettings> EffectOnCaster, EffectRange;
    float PercentDecreaseDamaged = 0;
    Ref<KSkill::Action> DamagedPerTick;
    float Duration = 0, Tick = 1;
    GrievousWounds GrievousWounds_;
    int MaxUnit = 3;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(EffectOnCaster, EffectRange); }

private:
    int DontReiveMana(int) { return 0; }

    float CurrentTime_ = 0;
    Pulse pulse_;
    Placed<Stat> guard_;
    UnitHook<&CCharacter::PrevExecuteManaChange, &AtharinaUltimateAbility::DontReiveMana> furious_;
};

/// Burns for a share of its victim's attack damage.
class AthaBurned : public Copied<AthaBurned, IgniteBurned> {
public:
    float CalculateDamagedValue(const Visitors& extra) override;
};

}  // namespace talvenor
