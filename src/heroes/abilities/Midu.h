#pragma once

#include "battle/actions/Resurrection.h"
#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/SkillTriggers.h"
#include "battle/targeting/Trajectory.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"
#include "engine/time/Tween.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Pulse.h"

namespace talvenor {

/// Buffs Midu, and the allies who are near him when it begins, at every interval. At higher levels, it also
/// buffs the ally that he rides.
class MiduAbility1 : public HeroAbility, public ISonata {
public:
    float TotalTime = 8, Interval = 1;
    std::vector<Ref<KSkill::Action>> Buffs_;
    Ref<TargetBehaviour> Finder;
    std::shared_ptr<VFXSettings> VFXBuff;
    bool IsLevel2 = false, IsLevel3 = false;
    SoftCCValueTimer PercentDefense;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(VFXBuff); }
    void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) override;

private:
    Ref<BaseCharacter> FindAllyInUltimate() const;
    void Defend(const Ref<ICharacter>& unit);
    void WhenMiduDead(const Ref<ICharacter>&) { Completed(); }

    float currentTime_ = 0;
    Pulse pulse_;
    Characters characters_;
    AppliedTokens<Stat> defenses_;
    UnitHook<&CCharacter::OnRealDead, &MiduAbility1::WhenMiduDead> death_;
};

/// Fires when the owner's HP is low. After the first use, it also waits for CoolDown seconds.
class MiduAbility1Trigger : public KSkill::HPTriggerSkill {
public:
    float CoolDown = 0;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void Exit(Skill& skill) override;
    void Reset() override;

private:
    void DoUpdate(float deltaTime);
    void WaitSkillCompleted(const std::shared_ptr<Skill>&);

    int index_ = 0;  // uses so far
    float currentTime_ = 0;
};

/// Lets Midu fly onto an ally. He gives it strength and fury while he rides it.
class MiduUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    Vector3 Offset{0};  // from the ally's position to his seat
    Ref<TargetBehaviour> TargetFinder;
    float SpeedToAttach = 2;  // the height of his flight, despite its name
    float TimeAttach = 4, Interval = 1;
    float ScaleWhenAttach = 0.6f;
    FlatValue FuryRegenPerTick, PercentAttackIncrease;
    std::shared_ptr<VFXSettings> EffectFury, Trail, VFXAtLinker;
    bool IsRemoveCC = false;
    Ref<KSkill::CreateShield> Shield;

    Event<void(AbilityController&, const Ref<BaseAbility>&)> OnAttached;
    Ref<BaseCharacter> AllyAttach;

    AbilityTag A_Tag() const override { return AbilityTag::MiduUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(EffectFury, Trail, VFXAtLinker); }

private:
    void TakeOff();
    void Ride();
    void GetOut();

    std::shared_ptr<KTrajectory> flight_;
    float currentTimeAttach_ = 0;
    Pulse furyPulse_;  // when he gives fury
    bool hasTakenOff_ = false;
    AppliedTokens<HardState> states_;
    SoftToken strength_;
    Tween shrinking_;
    float size_ = 1;  // before he shrank; bosses are larger than other units
};

}  // namespace talvenor
