#pragma once

#include "battle/actions/SubAction.h"
#include "engine/time/Routine.h"
#include "engine/values/Map.h"

namespace talvenor {

class VFXSettings;

namespace KSkill {

/// After a delay, moves its targets to another place, mostly beside another unit, without a flight. Further
/// actions run at the start, meanwhile and on arrival.
class TeleportAction : public ActionOverTime {
public:
    enum class StateTransform { Init, Transforming, Reached, DoSomething, Completed };

    Ref<TargetBehaviour> targetMoveTo;       // the unit to move to, found around the caster
    Ref<FindPointToMove> poitionToTeleport;  // the place, mostly beside that unit
    float DelayToMove = 0;
    float Duration = 1;  // seconds from the move to the actions on arrival, besides DelayTimeToReach
    float DelayTimeToReach = 0;
    std::shared_ptr<VFXSettings> EffectAtTarget, EffectOnTarget, EffectAtPositionAppear, EffectOnCaster;
    std::vector<Ref<Action>> BuffTeleporter;                // run on the targets at the start
    std::vector<Ref<ActionOverTime>> ActionOTOnTeleporter;  // run on the targets
    std::vector<Ref<Action>> ActionInTargetFinded;          // run on the units that `targetMoveTo` finds
    std::shared_ptr<SubActionOTBasedOnTargets> SubWhenReach;
    std::shared_ptr<SubAction> SubAct;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    void CopyParts() override;
    virtual void Teleport(Caster caster, const Ref<ICharacter>& unit, Vector3 position, Vector3 lookAt);
    virtual bool ConditionCompleted() { return true; }
    void UpdateLasting(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra);
    bool CheckCompletedSubActionOverTime() const;
    /// Searches anew for the unit to move to. Null if there is none.
    Ref<ICharacter> FindTarget(Caster caster);

    float currentOverTime = 0;
    StateTransform State = StateTransform::Init;
    Map<Ref<ICharacter>, Vector3> caching{kEmpty};  // the planned place of each target
    bool IsTeleported = false;

private:
    void DoInit(Caster caster, const Characters& targets, const Visitors& extra);
    bool DoTransforming(Caster caster);
    bool DoReached(Caster caster, const Visitors& extra);
    bool DoAfterReached(Caster caster, float deltaTime, const Visitors& extra);

    Characters TargetMoveTo_, found_;
    KSkill::SubAction SubActIngame_;
    SubActionOTBasedOnTargets SubInGame_;  // empty until the targets have arrived
};

/// Moves its targets like TeleportAction, but in a low leap. Units that are still in the air when the action
/// ends land by themselves.
class FlyAction : public TeleportAction {
protected:
    void Teleport(Caster caster, const Ref<ICharacter>& unit, Vector3 position, Vector3 lookAt) override;
    bool ConditionCompleted() override;

private:
    static Routine Leap(Ref<ICharacter> unit, Vector3 place, float duration, Vector3 lookAt);
};

/// Throws its targets in a high arc, and runs an action where each of them lands. For units that can't be
/// moved, it runs the action at once.
class ThrowAction : public TeleportAction {
public:
    Ref<ActionSubAbility> SubAction;
    float Height = 10;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    void Teleport(Caster caster, const Ref<ICharacter>& unit, Vector3 position, Vector3 lookAt) override;

private:
    void Hit(Caster caster, const Ref<ICharacter>& unit);
    static Routine Fly(Ref<ThrowAction> self, Ref<IAbilityExecuter> caster, Ref<ICharacter> unit,
                       Vector3 place);
    std::vector<Ref<ActionSubAbility>> SubActionInGame;
    Visitors ExtraCaching;
    std::vector<RoutineHandle> flights_;
};

}  // namespace KSkill
}  // namespace talvenor
