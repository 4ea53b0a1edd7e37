#pragma once

#include <memory>
#include <string>

#include "battle/actions/Resurrection.h"
#include "battle/services/ViewUltimate.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Pulse.h"

namespace talvenor {

class AIController;
class BaseProjectile;

/// Leaves a ward where Rafiki dies. It is as strong as he is, can't move, and no unit can attack it.
class RafikiAbility1 : public HeroAbility, public ISonata {
public:
    std::string DeathWardPath;  // the ward's model; his own if this is empty
    float TimeWardExists = 10;
    bool IsLevel2 = false;  // the ward's shots leap on to other enemies
    int AmountBounce = 1, RangeBounce = 2;
    bool IsLevel3 = false;  // evasion doesn't help against the ward's shots

    Event<void(const Ref<RafikiAbility1>&)> RemoveAllDeathWard;

    /// Puts a ward for Rafiki's side where a unit has died.
    Ref<AIController> SummonDeathWard(const Ref<CCharacter>& deather);

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>&, Vector2Int) override {
    }  // nothing to do: the subscription to his death still exists

private:
    struct Ward {
        Ref<AIController> unit;
        float left;  // seconds
    };
    void OnDead(const Ref<ICharacter>& rafiki) { SummonDeathWard(rafiki); }
    void ModifyProjectile(BaseProjectile& projectile);
    PooledList<Ward> wards_;
    UnitHook<&CCharacter::OnRealDead, &RafikiAbility1::OnDead> deaths_;
};

/// Data that the signature item keeps for each of his circles.
struct WardTimer {
    float CurrentTime_ = 0;
    int Amount_ = 0;
};

/// A circle in which enemies gain fury slowly, and most of them are hurt when they use skills.
class RafikiUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    float Duration = 5, Interval = 0.2f;
    std::shared_ptr<VFXSettings> VFXConfig, Ward;  // the beam and the circle
    Ref<PrevFindPositionToPerform> PrevFindPoint;
    Ref<TargetBehaviour> FinderCharacter;
    Ref<KSkill::Action> Damaged;
    FlatValue PercentReduceMana;  // added to their fury recovery, so it is negative

    Vector3 PositionOfWard{0};
    /// Raised in this order: before the circle appears, so that a handler can choose its place; when it has
    /// appeared; and when its time is over.
    Event<void(const Ref<RafikiUltimateAbility>&)> ModifyPositionWard, SpawnNether, RemoveNetherWard;

    AbilityTag A_Tag() const override { return AbilityTag::RafikiUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;

private:
    void Scan();
    void ProcessAnotherUseSkill(const Ref<ICharacter>& unit, const std::shared_ptr<Skill>&);
    void DrawBeam(Vector3 to) const;

    float time_ = 0;
    Pulse scans_;
    Visitors power_;
    Characters inside_;
    ChangedNumbers fury_;
    UnitHook<&CCharacter::OnUseSkill, &RafikiUltimateAbility::ProcessAnotherUseSkill> skills_;
};

}  // namespace talvenor
