#pragma once

#include <memory>
#include <string>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/targeting/Trajectory.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Lets Akyla dodge the next blow. At level 2 her own next blow is then stronger, and at level 3 she also
/// throws a star at the attacker.
class AkylaAbility1 : public HeroAbility {
public:
    bool IsLevel2 = false, IsLevel3 = false;
    FlatValue PercentIncreaseDamaged;  // 0.2 is 20%
    Ref<KSkill::ActionOverTime> Suriken;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    bool Dodge(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& defender);
    void EffectBuff(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack);
    bool isDodged_ = false, isAttackBonusPending_ = false, isStarFlying_ = false;
    UnitHook<&BaseCharacter::FDodgeNormalAttack, &AkylaAbility1::Dodge> dodge_;
    UnitHook<&BaseCharacter::OnNormalAttackWhenDo, &AkylaAbility1::EffectBuff> nextBlow_;
};

/// Lets Akyla throw a star at an enemy and flip away. Then she dashes after the star, punches the enemy and
/// lands near it.
class AkylaUltimateAbility : public AbilityUntilDeath {
public:
    Ref<TargetBehaviour> TargetFinder;
    float SpeedMarkSuriken = 18, DashSpeed = 18;
    float TimeDelayToDash = 0.3f;
    float MarkedDuration = 2;     // seconds; she doesn't dash if TimeDelayToDash is longer
    Ref<KSkill::Action> Damaged;  // done when the star hits, and again by the punch
    std::shared_ptr<VFXSettings> VFXSuriken, VFxExplosion;
    std::string CameraShakeSurikenHit, CameraShakeAkylaPunch;
    bool IsLevel3 = false;  // the star explodes if the target was farther away than RangeTrigger
    int RangeTrigger = 2;
    Ref<TargetBehaviour> AOEExplosion;
    Ref<KSkill::Action> ExplosionDamaged;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(VFXSuriken, VFxExplosion); }

private:
    enum class EFlow { Mark, Marked, Dash };
    void Follow(float speed);
    void StarHits();
    void FlipTo(bool isAway);

    EFlow flow_ = EFlow::Mark;
    Ref<BaseCharacter> target_;
    Ref<SceneObject> seen_;
    std::shared_ptr<FollowTrajectory> way_;  // the star's path, then her own
    float time_ = 0;
    int distance_ = 0;
    CCToken hidden_;
    RoutineHandle flip_;
};

}  // namespace talvenor
