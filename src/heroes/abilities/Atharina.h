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

/// Marks each unit that Atharina hurts. A unit that dies while it is marked makes her stronger and gives her
/// fury.
class AtharinaAbility1 : public HeroAbility, public IHurt {
public:
    float PercentAttackReceive = 0;  // percent of a dead unit's base attack; at most doubles hers
    int ManaReceive = 0;
    float TimeMarked = 3, TimeToRemarked = 10;  // seconds of a mark, and of the pause after it
    std::shared_ptr<VFXSettings> Vfx_;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void Hurt_(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
               DamagedHasVistior& damage) override;

private:
    struct Mark {
        Ref<ICharacter> unit;
        float CurrentTIme = 0, CurrentRemarked = 0;  // seconds that the mark has lasted, and since it ended
    };
    void Advance(Mark& mark, float deltaTime) const;
    void Reward(const Ref<ICharacter>& fallen);

    PooledList<Mark> marks_;
    SoftToken Attack_;
};

/// Lets Atharina whirl, and hit some of the units around her at every tick. These units then receive less
/// healing. The whirl ends early if she is stunned, silenced or the like.
class AtharinaUltimateAbility : public AbilityUntilDeath {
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
    UnitHook<&CCharacter::PrevExecuteManaChange, &AtharinaUltimateAbility::DontReiveMana> withoutFuryGain_;
};

/// A burn whose damage is a share of the victim's own attack damage.
class AthaBurned : public Copied<AthaBurned, IgniteBurned> {
public:
    float CalculateDamagedValue(const Visitors& extra) override;
};

}  // namespace talvenor
