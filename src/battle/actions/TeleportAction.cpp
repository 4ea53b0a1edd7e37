#include "battle/actions/TeleportAction.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseAIBehavior.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::KSkill {

void TeleportAction::CopyParts() {
    if (poitionToTeleport.As<ITargetBehaviourUpdage>()) poitionToTeleport = CopyForBattle(poitionToTeleport);
    CopyForBattle(BuffTeleporter);
    CopyForBattle(ActionOTOnTeleporter);
    CopyForBattle(ActionInTargetFinded);
}

Ref<ICharacter> TeleportAction::FindTarget(Caster caster) {
    found_.clear();
    if (caster && targetMoveTo) targetMoveTo->Func(caster, caster->Position(), found_);
    return found_.empty() ? nullptr : found_.front();
}

void TeleportAction::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    IsTeleported = false;
    State = StateTransform::Init;
    TargetMoveTo_.clear();
    DoInit(caster, targets, extra);
}

void TeleportAction::DoInit(Caster caster, const Characters& targets, const Visitors& extra) {
    if (!caster || targets.empty()) return;
    ActAll(BuffTeleporter, caster, targets, extra);
    Each(ActionOTOnTeleporter, [&](ActionOverTime& action) { action.Start(caster, targets, extra); });
    if (!FindTarget(caster)) return;
    TargetMoveTo_ = found_;
    for (size_t i = 0; i < TargetMoveTo_.size(); ++i)
        ActAll(ActionInTargetFinded, caster, TargetMoveTo_, extra);
    for (const Ref<ICharacter>& unit : targets) {
        const Ref<ICharacter>& to = TargetMoveTo_.front();
        if (!unit || !to) continue;
        caching[unit] = poitionToTeleport->Func(caster, to);
        SpawnOn(EffectOnTarget, to, true);
    }
}

void TeleportAction::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                              const Visitors& extra) {
    // The lasting actions of a flying unit go on until they have completed.
    if (State == StateTransform::Transforming || (State != StateTransform::Init && !ConditionCompleted()))
        UpdateLasting(caster, targets, deltaTime, {});
    switch (State) {
        case StateTransform::Init:
            State = StateTransform::Transforming;
            break;
        case StateTransform::Transforming:
            if (DoTransforming(caster)) State = StateTransform::Reached;
            break;
        case StateTransform::Reached:
            if (!DoReached(caster, extra)) break;
            if (caster)
                if (Ref<SceneObject> effect = SpawnAt(EffectOnCaster, caster->Position()))
                    effect->transform.SetRotation(caster->GetTransform().Rotation());
            State = StateTransform::DoSomething;
            break;
        case StateTransform::DoSomething:
            if (DoAfterReached(caster, deltaTime, extra)) State = StateTransform::Completed;
            break;
        case StateTransform::Completed:
            if (ConditionCompleted()) Completed();
            break;
    }
    currentOverTime += deltaTime;
}

void TeleportAction::UpdateLasting(Caster caster, const Characters& targets, float deltaTime,
                                   const Visitors& extra) {
    Each(ActionOTOnTeleporter, [&](ActionOverTime& action) {
        if (!action.IsCompleted) action.DoUpdate(caster, targets, deltaTime, extra);
    });
}

bool TeleportAction::DoTransforming(Caster caster) {
    if (currentOverTime < DelayToMove || IsTeleported) return IsTeleported;
    for (size_t i = 0; i < caching.size(); ++i) {
        const auto [unit, planned] = caching.At(i);
        if (!unit || !unit->IsAlive()) continue;  // dead units hold no cell
        const Ref<ICharacter> to = FindTarget(caster);
        if (!to) {
            Teleport(caster, unit, planned, planned);
            continue;
        }
        const Vector3 place = poitionToTeleport->Func(caster, to);
        SpawnAt(EffectAtPositionAppear, place);
        BaseAIBehavior::SetTarget(*unit, to);
        Teleport(caster, unit, place, to->Position());
    }
    return IsTeleported = true;
}

void TeleportAction::Teleport(Caster, const Ref<ICharacter>& unit, Vector3 position, Vector3 lookAt) {
    unit->SetPosition(Displacement::Begin(unit, position));
    if (Ref<BaseCharacter> hero = unit.As<BaseCharacter>()) hero->nextMovePos = hero->GridPoint();
    unit->GetTransform().LookAt(lookAt);
}

bool TeleportAction::DoReached(Caster caster, const Visitors& extra) {
    if (currentOverTime < DelayTimeToReach + Duration + DelayToMove) return false;
    if (SubWhenReach) {
        SubInGame_ = *SubWhenReach;
        SubInGame_.CopySubActions();
    }
    if (SubAct) {
        SubActIngame_ = *SubAct;
        SubActIngame_.CopySubActions();
        SubActIngame_.DoSubAct(caster, TargetMoveTo_, extra);
    }
    return true;
}

bool TeleportAction::DoAfterReached(Caster caster, float deltaTime, const Visitors& extra) {
    if (SubInGame_.IsEmpty()) return true;
    SubInGame_.DoSubUpdate(caster, TargetMoveTo_, deltaTime, extra);
    return SubInGame_.IsCompleted();
}

bool TeleportAction::CheckCompletedSubActionOverTime() const {
    return std::ranges::all_of(ActionOTOnTeleporter,
                               [](const auto& action) { return !action || action->IsCompleted; }) &&
           (SubInGame_.IsEmpty() || SubInGame_.IsCompleted());
}

void TeleportAction::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    auto remove = [&](Action& action) { action.Remove(caster, targets, extra); };
    Each(BuffTeleporter, remove);
    Each(ActionInTargetFinded, remove);
    Each(ActionOTOnTeleporter, remove);
}

void TeleportAction::Reset() {
    auto reset = [](Action& action) { action.Reset(); };
    Each(BuffTeleporter, reset);
    Each(ActionInTargetFinded, reset);
    Each(ActionOTOnTeleporter, reset);
    SubActIngame_.ResetSubAct();
    SubInGame_.ResetSubAct();
    SubInGame_.subActionsBasedOnTargetBeaviour.clear();
    caching.clear();
    currentOverTime = 0;
    IsTeleported = false;
    State = StateTransform::Init;
}

// --- FlyAction

void FlyAction::Teleport(Caster, const Ref<ICharacter>& unit, Vector3 position, Vector3 lookAt) {
    const Routine leap = Leap(unit, Displacement::Begin(unit, position), Duration, lookAt);
    DashSystem::Dash(unit, leap);
}
Routine FlyAction::Leap(Ref<ICharacter> unit, Vector3 place, float duration, Vector3 lookAt) {
    const Routine leap = Displacement::Leap(unit, place, 0.1f, duration, place);
    co_await leap;
    constexpr float kTurns = 0.3f;  // it can already act meanwhile
    if (unit) AbilityManager::Instance().Run(Displacement::Face(unit, lookAt, kTurns));
}
bool FlyAction::ConditionCompleted() {
    return Duration <= currentOverTime && IsTeleported && CheckCompletedSubActionOverTime();
}

// --- ThrowAction

void ThrowAction::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    SubActionInGame.clear();
    ExtraCaching = extra;
    if (!caster || targets.empty()) return;
    ActAll(BuffTeleporter, caster, targets, extra);
    Each(ActionOTOnTeleporter, [&](ActionOverTime& action) { action.Start(caster, targets, extra); });
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> unit = targets[i], to = FindTarget(caster);
        if (!unit || !unit->IsAlive() || !to) continue;
        const Vector3 place = poitionToTeleport->Func(caster, to);
        SpawnAt(EffectAtPositionAppear, place);
        Teleport(caster, unit, place, place);
    }
}

void ThrowAction::Hit(Caster caster, const Ref<ICharacter>& unit) {
    if (!SubAction || !unit) return;
    Ref<ActionSubAbility> copy = CopyForBattle(SubAction);
    SubActionInGame.push_back(copy);
    copy->Act(caster, {unit}, ExtraCaching);
}

void ThrowAction::Teleport(Caster caster, const Ref<ICharacter>& unit, Vector3 position, Vector3) {
    if (!KRules::IsUnStable(unit) && unit != caster) return Hit(caster, unit);
    if (!GameManager::instance) return;
    const Routine flight = Fly(this, caster, unit, Displacement::Begin(unit, position));
    flights_.push_back(flight);
    ThrowSystem::Throw(unit, flight);
}
Routine ThrowAction::Fly(Ref<ThrowAction> self, Ref<IAbilityExecuter> caster, Ref<ICharacter> unit,
                         Vector3 place) {
    const Routine leap = Displacement::Leap(unit, place, self->Height, self->Duration, place);
    co_await leap;
    if (self) self->Hit(caster, unit);
}

void ThrowAction::DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) {
    UpdateLasting(caster, targets, deltaTime, extra);
    currentOverTime += deltaTime;
    const bool isInTheAir = std::ranges::any_of(flights_, &RoutineHandle::IsRunning);
    if (Duration <= currentOverTime && !isInTheAir && CheckCompletedSubActionOverTime()) Completed();
}

void ThrowAction::Reset() {
    for (const Ref<ActionSubAbility>& copy : SubActionInGame) {
        if (copy) copy->Reset();
        GiveBack(copy);
    }
    flights_.clear();
    SubActionInGame.clear();
    ExtraCaching.clear();
    TeleportAction::Reset();
}

}  // namespace talvenor::KSkill

namespace talvenor {
using KSkill::FlyAction;
using KSkill::TeleportAction;
using KSkill::ThrowAction;
DESCRIBE(TeleportAction,
         MEMBERS(targetMoveTo, poitionToTeleport, DelayToMove, Duration, DelayTimeToReach, EffectAtTarget,
                 EffectOnTarget, EffectAtPositionAppear, EffectOnCaster, BuffTeleporter, ActionOTOnTeleporter,
                 ActionInTargetFinded, SubWhenReach, SubAct));
DESCRIBE(FlyAction, Extends<TeleportAction>());
DESCRIBE(ThrowAction, Extends<TeleportAction>(), MEMBERS(SubAction, Height));
}  // namespace talvenor
