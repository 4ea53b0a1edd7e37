#pragma once

#include <memory>
#include <string>

#include "battle/actions/Burns.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/Action.h"
#include "battle/targeting/Trajectory.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// A burn that deals a share of the victim's maximum HP as damage at every tick. The victim may also receive
/// less healing.
class AresBurned : public Copied<AresBurned, IgniteBurned> {
public:
    FlatValue PercentMaxHP;  // 0.2 is 20%
    float CalculateDamagedValue(const Visitors& extra) override;
};

/// Lets Ares vanish into the sky, stun an enemy and throw his spear at it. Then he comes down farther back,
/// charges at this enemy and hits all enemies on his way. He ignores damage meanwhile.
class AresUltimateAbility : public AbilityUntilDeath {
public:
    Ref<TargetBehaviour> TargetFinder;
    float BackDistance = 10;  // how far behind his old place he comes down
    float SpeedSpears = 22, DashSpeed = 16;
    float TimeDelayToFlyToTheSky = 0.3f;
    float TimeDelayToDash = 0.5f;  // least number of seconds from throwing the spear until he comes down
    float RangeCollision = 1.5f;   // how far he hits enemies, as a multiple of his radius
    float StunTarget = 3;          // seconds, but not beyond the end of the ability
    int RangeBack = 1;
    Ref<KSkill::Action> Damaged;  // hits each enemy on his way once
    bool IsLevel2 = false;        // also burns them, except against the world boss
    AresBurned Ignite;
    std::shared_ptr<VFXSettings> VFXSpears, SpearsImpact, VFX_DisAppear, VFX_Explosion;
    std::shared_ptr<VFXOnRig> VFX_Shield;  // from his return until he has landed
    std::string CameraShakeWhenFly, CameraShakeWhenSpearHit, CameraShakeGrounded;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(VFXSpears, VFX_Shield); }

private:
    enum class EFlow { Mark, Marked, Plunge, Dash, Land };
    void Vanish();
    void SetModelVisible(bool isSeen);
    void SetBarVisible(bool isSeen);
    void FollowTarget(Vector3 from, float speed);
    void ThrowSpear();
    void SpearHits();
    void Plunge();
    void StrikeOnTheWay();
    void Land();

    EFlow flow_ = EFlow::Mark;
    Ref<BaseCharacter> target_;
    CCToken untargetable_, invulnerable_, unstoppable_, ignored_, stunned_;
    Ref<SceneObject> spear_;
    std::shared_ptr<KTrajectory> way_;  // the spear's path, then his own
    float time_ = 0;
    Characters struck_;
    RoutineHandle flight_;  // his landing
};

}  // namespace talvenor
