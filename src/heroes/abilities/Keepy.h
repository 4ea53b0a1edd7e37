#pragma once

#include <memory>

#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/services/ViewUltimate.h"
#include "battle/targeting/Trajectory.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Lets Keepy regain a part of the HP that he loses, by moving. If IsHealWhenKill is set, a kill does the
/// same.
class KeepyAbility1 : public HeroAbility, public IAbilityTag, public ISonata {
public:
    float PercentCached = 0;  // the share of each loss that he can regain
    int Hex = 3;              // cells that he has to move to regain it
    bool IsHealWhenKill = false;

    Event<void(const Ref<ICharacter>& keppy, float hp)> Healed_;

    AbilityTag A_Tag() const override { return AbilityTag::KeppyAbility1; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) override;

private:
    void Check();
    void HpChanged(const Ref<ICharacter>&, int previous, int current);
    void KillCheck(const Ref<ICharacter>&, const Ref<ICharacter>&);
    void Release();
    void CapRecoverableHp();

    Vector2Int oldGrid_;
    int distanceMoved_ = 0;  // cells moved towards the next time that he regains HP
    float hpCached_ = 0, untilCheck_ = 0;
    UnitHook<&CCharacter::OnHPChange, &KeepyAbility1::HpChanged> hpChanges_;
    UnitHook<&CCharacter::OnKill, &KeepyAbility1::KillCheck> kills_;
};

/// Lets Keepy dash to an enemy. The enemies on his way are hurt and lose fury.
class KeepyUltimateAbility : public AbilityUntilDeath, public IAbilityTag {
public:
    Ref<TargetBehaviour> TargetFinder;
    float MarkedDuration = 1;  // seconds; he doesn't dash if TimeDelayToDash is longer
    float TimeDelayToDash = 0.2f;
    float DashSpeed = 16;
    float StunTime = 0;
    float Damaged = 100;           // percent of his attack
    float PercetManaDecrease = 0;  // a share of the victim's fury
    float PercentConvert = 0;      // extra damage for each point of fury taken: 0.01 is 1%
    int Range = 1;                 // strikes enemies within this many cells
    float RadiusCollision = 1;     // and only if they touch a circle of this many times his radius
    std::shared_ptr<VFXSettings> VfxItSelf_, VfxHit_;
    std::shared_ptr<VFXOnRig> VfxTrail_;

    AbilityTag A_Tag() const override { return AbilityTag::KeppyUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    enum class EFlow { Marked, Dash, ExecuteAfterDash };
    void Dash(float deltaTime);
    void StrikeWhenDue();
    void KeppyDamaged();
    void Strike(const Ref<BaseCharacter>& victim, const DamagedHasVistior& damage);
    void Land();
    void Report();

    EFlow flow_ = EFlow::Marked;
    Ref<BaseCharacter> target_;
    float time_ = 0;
    int ticks_ = 0;
    std::shared_ptr<FollowTrajectory> way_;
    Characters beHitted_;
    CCToken hidden_;
    RoutineHandle landing_;
};

}  // namespace talvenor
