/*
 * Decides when a skill's actions run, and on which units. The base class holds what both kinds of
 * controller share: copies of the actions, a clock, the search for targets and the visual effects.
 * Init has to run before the first step, because it makes the copies. In each step, DoActions
 * updates the position and calls DoUpdate, which finds targets and passes them to the actions when
 * a turn is due. Reset makes the next run search again, which Init alone doesn't do.
 */
#include "battle/skills/ActionController.h"

#include <algorithm>
#include <cmath>

#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

BaseActionController::BaseActionController() = default;
BaseActionController::~BaseActionController() = default;
BaseActionController::BaseActionController(const BaseActionController&) = default;
BaseActionController& BaseActionController::operator=(const BaseActionController&) = default;

void BaseActionController::Init() {
    currentOverTime = 0;
    amount = 0;
    isCompleted_ = false;
    // The first run makes the copies, and later runs clean the same ones.
    if (ActionsCopies.empty()) {
        CopyActions();
    } else {
        ResetActions();
    }
    const bool changes = targetFinder && targetFinder.As<ITargetBehaviourUpdage>();
    // A finder that changes with the steps keeps state of its own, so it is copied. Others are
    // used straight from the asset. The choice is kept for later runs, but a changing finder is
    // initialised in each of them.
    if (!TargetFinderInUse) TargetFinderInUse = changes ? copies_.Make(targetFinder) : targetFinder;
    if (changes) TargetFinderInUse.As<ITargetBehaviourUpdage>()->Init(*this);
}

void BaseActionController::Reset() {
    cachingCharacterApplyAction.clear();
    // Without this, the next run could go on with the targets of the last one.
    IsFirstFindTarget = true;
}

void BaseActionController::ResetActions() {
    for (const Ref<KSkill::Action>& action : ActionsCopies)
        if (action) action->Reset();
}

void BaseActionController::DoActions(float deltaTime, AbilityController& controller) {
    // With IsJustPrevCheckOnlyOne, the position isn't refreshed in each step, and stays where the
    // start of the run put it unless the search for targets moves it.
    if (!IsJustPrevCheckOnlyOne) PreFindedPosition(controller.Marker());
    DoUpdate(deltaTime, controller);
}

Vector3 BaseActionController::PreFindedPosition(const Ref<IEntity>& marker) {
    // Without a marker, the last position stays. ModifyPrevPoint has the last word in either case.
    if (marker) PositionToFind = prevFinded ? prevFinded->Func(marker) : marker->Position();
    if (ModifyPrevPoint) PositionToFind = ModifyPrevPoint(marker);
    return PositionToFind;
}

const Characters& BaseActionController::FindCharactersToApplyAction(AbilityController& controller) {
    // The position follows the controller's own marker even if the old targets are returned below.
    // Later lines may replace it: by the caster's position if there is no prevFinded, and then by
    // ModifyPrevPoint.
    if (const Ref<IEntity>& marker = controller.OwnMarker()) PositionToFind = marker->Position();
    // Unless targets are to be updated, the first search decides them for the whole run.
    if (!IsUpdateFindTargetOT && !IsFirstFindTarget) return cachingCharacterApplyAction;
    if (!prevFinded && controller.Caster()) PositionToFind = controller.Caster()->Position();
    if (ModifyPrevPoint) PositionToFind = ModifyPrevPoint(controller.owner);
    const Identity caster = controller.Caster().GetIdentity();
    // A repeated search is skipped only if the noted result is still current and both the caster
    // and the position are the same as before.
    if (!IsFirstFindTarget && found_.IsCurrent() && foundFor_ == caster && foundAt_ == PositionToFind)
        return cachingCharacterApplyAction;
    cachingCharacterApplyAction.clear();
    if (TargetFinderInUse) {
        TargetFinderInUse->Func(controller.Caster(), PositionToFind, cachingCharacterApplyAction);
        // Results of other finders are never noted, so they are searched for again.
        if (TargetFinderInUse->IsCacheable()) found_.Note();
    }
    foundFor_ = caster;
    foundAt_ = PositionToFind;
    IsFirstFindTarget = false;
    return cachingCharacterApplyAction;
}

void BaseActionController::DoAction(AbilityController& controller) {
    // Without targets, the actions aren't called at all.
    if (ActionsCopies.empty() || cachingCharacterApplyAction.empty()) return;
    for (const Ref<ICharacter>& target : cachingCharacterApplyAction) {
        // Dead units get no effects, but they stay in the list that the actions receive.
        if (!target || !target->IsAlive()) continue;
        SpawnOn(EffectOnTarget, target, true);
        SpawnAt(EffectAtTarget, target->Position());
        for (const auto& effect : EffectOnTargetMarkers) SpawnOn(effect, target, true);
    }
    // An action may end the ability, and with it this run. The loop can still go on, because the copies live
    // until the battle is cleared.
    for (size_t i = 0; i < ActionsCopies.size(); ++i)
        if (ActionsCopies[i])
            ActionsCopies[i]->Act(controller.Caster(), cachingCharacterApplyAction,
                                  controller.GetAllModifier());
}

void BaseActionController::Completed() {
    // The run is marked as completed before the actions are reset and Done is called, so code that
    // they reach already sees it as over.
    isCompleted_ = true;
    SpawnAt(EffectAtCastPointWhenComplete, PositionToFind);
    ResetActions();
    Done();
}

void BaseActionController::ShowStart(AbilityController& controller) {
    const Ref<IAbilityExecuter>& caster = controller.Caster();
    if (characterCustomEffectSetting && caster)
        characterCustomEffectSetting->InitChange(caster->GetTransform());
    SpawnOn(EffectOnCaster, caster, true);
    for (const auto& effect : EffectOnCasterMarkers) SpawnOn(effect, caster, true);
}

void BaseActionController::TurnOffVFX() {
    if (characterCustomEffectSetting) characterCustomEffectSetting->ForceStopAll();
    TurnOff(EffectAtCastPoint, EffectAtCastPointWhenComplete, EffectOnCaster, EffectAtTarget, EffectOnTarget,
            EffectAtCastPointWhenInterval, EffectOnCasterWhenInterval, EffectOnMarkerWhenInterval);
    for (const auto& effect : EffectOnCasterMarkers) TurnOff(effect);
    for (const auto& effect : EffectOnTargetMarkers) TurnOff(effect);
}

void ActionController::CopyActions() {
    for (const Ref<KSkill::Action>& action : Actions)
        if (action) ActionsCopies.push_back(copies_.Make(action));
}

void ActionController::Reset() {
    BaseActionController::Reset();
    ResetActions();
}

void ActionController::DoUpdate(float deltaTime, AbilityController& controller) {
    if (IsFirstUpdate()) {
        ShowStart(controller);
        SpawnAt(EffectAtCastPoint, PreFindedPosition(controller.Marker()));
    }
    // The clock is advanced before the test, so the first step already counts as time passed.
    currentOverTime += deltaTime;
    // `amount` counts the turns taken. With a delay of 0.5 and an interval of 1, turns come at
    // 0.5, 1.5 and so on, and an offsetCallAction of 1 drops the one at 0.5. A step takes one turn
    // at most, so late turns follow in the next steps. Without an interval, there is a single
    // turn, once the delay is over.
    bool acts = interval > 0 ? std::floor((currentOverTime - delayTime) / interval) >=
                                       static_cast<float>(amount + offsetCallAction) &&
                                   currentOverTime - TotalTime <= deltaTime
                             : amount == 0 && currentOverTime >= delayTime;
    if (acts) {
        DoAct(controller);
        if (interval > 0) {
            SpawnAt(EffectAtCastPointWhenInterval, PositionToFind);
        } else if (Ref<IEntity> marker = controller.Marker()) {
            SpawnAt(EffectAtCastPointWhenInterval, PositionToFind, marker->Position() - PositionToFind);
        }
        SpawnOn(EffectOnCasterWhenInterval, controller.Caster());
    }
    // This is the opposite of the time limit above, so turns at an interval may still come up to
    // one step after TotalTime, but never in the step that completes the run.
    if (currentOverTime - TotalTime > deltaTime) Completed();
}

bool ActionController::NeedsNoUpdates() const {
    // The only turn has been taken, the run lasts as long as the battle, and the position needs no
    // refreshing, so further steps would change nothing.
    return interval <= 0 && amount > 0 && TotalTime >= TimerConstant::TIME_BATTLE && IsJustPrevCheckOnlyOne;
}

void ActionController::DoAct(AbilityController& controller) {
    FindCharactersToApplyAction(controller);
    // A turn counts even if it finds no targets. Otherwise it would be tried again in each step.
    ++amount;
    DoAction(controller);
    if (!SendTargetsToAnotherSkill) return;
    // The skill may be gone, or never set, as AddExtraAbility creates controllers without one.
    std::shared_ptr<Skill> skill = controller.SkillRef.lock();
    if (skill && skill->SkillController)
        skill->SkillController->DoAbilityFromAnotherAbilityHit(
            controller.Caster(), cachingCharacterApplyAction, controller.GetAllModifier());
}

void ActionOverTimeController::CopyActions() {
    for (const Ref<KSkill::ActionOverTime>& action : Actions)
        if (action) ActionsCopies.push_back(copies_.Make(action));
}

void ActionOverTimeController::Init() {
    BaseActionController::Init();
    // IsCompleted may still be set from the last run of the copies, which would end this run at once.
    for (const Ref<KSkill::Action>& action : ActionsCopies)
        if (action) static_cast<KSkill::ActionOverTime&>(*action).IsCompleted = false;
}

void ActionOverTimeController::Reset() {
    BaseActionController::Reset();
    ResetActions();
    IsFirst = true;
}

void ActionOverTimeController::DoUpdate(float deltaTime, AbilityController& controller) {
    if (isCompleted_) return;
    // The time before this step, unlike in ActionController. The clock moves on only at the end,
    // so a run without a delay starts at 0.
    float now = currentOverTime;
    if (IsFirst) {
        bool starts = IsFirstUpdate();
        if (starts) SpawnAt(EffectAtCastPoint, PreFindedPosition(controller.Marker()));
        if (now >= delayTime) {
            // Time is measured from here, so the delay isn't passed on to the actions.
            OldTime = now;
            IsFirst = false;
            if (!IsJustPrevCheckOnlyOne) PreFindedPosition(controller.Marker());
            FindCharactersToApplyAction(controller);
            DoAction(controller);
            ++amount;
        }
        if (starts) {
            ShowStart(controller);
            SpawnOn(EffectOnMarker, controller.Marker(), true);
        }
    }
    // The actions are advanced on a fixed schedule that starts with the run. Turns that were missed during
    // the delay are made up for, one in each step.
    bool isDue = interval <= 0 || std::floor((now - deltaTime) / interval) >= static_cast<float>(amount);
    // With an interval of 0.5 and no delay, the start takes turn 0 and the first update comes just
    // after 0.5. With a delay of 1.2, updates come in the starting step and in the next one, and
    // then the schedule is caught up until just after 1.5.
    if (isDue && now >= delayTime) {
        ++amount;
        SpawnAt(EffectAtCastPointWhenInterval, PositionToFind);
        FindCharactersToApplyAction(controller);
        UpdateOTActions(now - OldTime, controller);
        SpawnOn(EffectOnCasterWhenInterval, controller.Caster());
        OldTime = now;
    }
    currentOverTime = now + deltaTime;
    // Checked in each step, not only when a turn is due, so an action that completes through an
    // event ends the run without waiting for the interval.
    if (currentOverTime >= delayTime && CheckActionsCompleted()) Completed();
}

// Unlike DoAction, this also runs with an empty list of targets, so an action may be updated
// without having been started by Act in this run.
void ActionOverTimeController::UpdateOTActions(float elapsed, AbilityController& controller) {
    for (size_t i = 0; i < ActionsCopies.size(); ++i) {
        if (!ActionsCopies[i]) continue;
        auto& action = static_cast<KSkill::ActionOverTime&>(*ActionsCopies[i]);
        if (!action.IsCompleted)
            action.DoUpdate(controller.Caster(), cachingCharacterApplyAction, elapsed,
                            controller.GetAllModifier());
    }
}

bool ActionOverTimeController::NeedsNoUpdates() const {
    // Steps can stop only after the actions have started, and if neither targets, position nor
    // effects depend on them. An interval effect would no longer appear.
    return !IsFirst && !IsUpdateFindTargetOT && IsJustPrevCheckOnlyOne && !EffectAtCastPointWhenInterval &&
           !EffectOnCasterWhenInterval &&
           std::ranges::all_of(ActionsCopies, [](const Ref<KSkill::Action>& action) {
               // A missing action gives false, so the steps go on.
               return action && static_cast<const KSkill::ActionOverTime&>(*action).NeedsNoUpdates();
           });
}

bool ActionOverTimeController::CheckActionsCompleted() const {
    // Missing actions count as completed, so a controller without any ends as soon as its delay is
    // over.
    for (const Ref<KSkill::Action>& action : ActionsCopies)
        if (action && !static_cast<const KSkill::ActionOverTime&>(*action).IsCompleted) return false;
    return true;
}

DESCRIBE(BaseActionController,
         MEMBERS(delayTime, interval, targetFinder, prevFinded, IsJustPrevCheckOnlyOne, IsUpdateFindTargetOT,
                 EffectAtCastPoint, EffectOnCaster, EffectOnMarker, EffectAtCastPointWhenInterval,
                 EffectOnCasterWhenInterval, EffectOnMarkerWhenInterval, EffectAtCastPointWhenComplete,
                 EffectOnTarget, EffectAtTarget, EffectOnCasterMarkers, EffectOnTargetMarkers,
                 characterCustomEffectSetting));
DESCRIBE(ActionController, Extends<BaseActionController>(),
         MEMBERS(Actions, TotalTime, SendTargetsToAnotherSkill, offsetCallAction));
DESCRIBE(ActionOverTimeController, Extends<BaseActionController>(), MEMBERS(Actions));

}  // namespace talvenor
