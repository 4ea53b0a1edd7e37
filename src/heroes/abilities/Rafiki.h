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

/// Leaves a ward in his place whenever he dies: rooted, out of everybody's reach, and as strong as he is.
class RafikiAbility1 : public HeroAbility, public ISonata {
public:
    std::string DeathWardPath;  // the ward's model; his own if this is empty
    float TimeWardExists = 10;
    bool IsLevel2 = false;  // its shots leap on
    int AmountBounce = 1, RangeBounce = 2;
    bool IsLevel3 = false;  // its shots can't be dodged

    Event<void(const Ref<RafikiAbility1>&)> RemoveAllDeathWard;

    /// Puts another ward for his side where a unit has died.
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

/// What his signature remembers of each ward.
struct WardTimer {
    float CurrentTime_ = 0;
    int Amount_ = 0;
};

/// A circle in which enemies gain fury slowly, and are hurt when they use skills.
class RafikiUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    float Duration = 5, Interval = 0.2f;
    std::shared_ptr<VFXSettings> VFXConfig, Ward;  // the beam and the circle
    Ref<PrevFindPositionToPerform> PrevFindPoint;
    Ref<TargetBehaviour> FinderCharacter;
    Ref<KSkill::Action> Damaged;
    FlatValue PercentReduceMana;  // added to their fury recovery, so it is negative

    Vector3 PositionOfWard{0};
    /// Raised, in this order: to let a handler choose the place, when the circle is there, and when its time
    /// is over.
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
