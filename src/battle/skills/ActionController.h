#pragma once

#include <memory>
#include <vector>

#include "battle/skills/Action.h"
#include "battle/values/ChangeCounter.h"
#include "engine/core/Event.h"

namespace talvenor {

class AbilityController;
class CharacterCustomEffectSettings;
class VFXSettings;
class VfxOnMarker;

/// Tells a target rule that changes over time at which interval it is asked.
class IRepeat {
public:
    virtual ~IRepeat() = default;
    virtual float GetInterval() const = 0;
};

/// Decides when, where and on which units the actions of an ability act, and shows their effects. It is a
/// part of an ability asset. A run consists of Init, Reset, and then its steps until IsCompleted.
class BaseActionController : public Object, public IRepeat {
public:
    using Effect = std::shared_ptr<VFXSettings>;
    using MarkerEffects = std::vector<std::shared_ptr<VfxOnMarker>>;

    // Set by designers.
    float delayTime = 0;  // before the first act
    float interval = 0;   // between acts
    Ref<TargetBehaviour> targetFinder;
    Ref<PrevFindPositionToPerform> prevFinded;  // computes the cast point
    bool IsJustPrevCheckOnlyOne = true;         // prevFinded is asked only once
    bool IsUpdateFindTargetOT = false;          // targets are searched anew at every act
    Effect EffectAtCastPoint, EffectOnCaster, EffectOnMarker;
    Effect EffectAtCastPointWhenInterval, EffectOnCasterWhenInterval, EffectOnMarkerWhenInterval;
    Effect EffectAtCastPointWhenComplete;
    Effect EffectOnTarget, EffectAtTarget;
    MarkerEffects EffectOnCasterMarkers, EffectOnTargetMarkers;
    std::shared_ptr<CharacterCustomEffectSettings> characterCustomEffectSetting;

    // The state of the run.
    Event<void()> Done;
    Event<Vector3(const Ref<IEntity>&)>
        ModifyPrevPoint;  // replaces the cast point, so that several controllers can share one
    Vector3 PositionToFind{0};

    BaseActionController();
    ~BaseActionController() override;
    BaseActionController(const BaseActionController&);
    BaseActionController& operator=(const BaseActionController&);

    virtual void Init();
    virtual void Reset();
    void DoActions(float deltaTime, AbilityController& controller);
    virtual void DoUpdate(float deltaTime, AbilityController& controller) = 0;
    void Completed();
    /// Returns true if no event can call the copies of this run any more.
    bool IsFree() const { return copies_.AreFree(); }
    void TurnOffVFX();
    float GetInterval() const override { return interval; }
    bool IsCompleted() const { return isCompleted_; }

    virtual Vector3 PreFindedPosition(const Ref<IEntity>& marker);
    virtual const Characters& FindCharactersToApplyAction(AbilityController& controller);

protected:
    virtual void CopyActions() = 0;
    virtual void DoAction(AbilityController& controller);
    void ResetActions();
    bool IsFirstUpdate() const { return !(currentOverTime > 0); }
    void ShowStart(AbilityController& controller);

    std::vector<Ref<KSkill::Action>> ActionsCopies;  // this battle's own
    Ref<TargetBehaviour> TargetFinderInUse;
    BattleCopies copies_;
    Characters cachingCharacterApplyAction;
    /// When, for whom and where the cached targets were found, to tell whether a new search is needed.
    ChangeStamp found_;
    Identity foundFor_;
    Vector3 foundAt_{0};
    float currentOverTime = 0;
    int amount = 0;  // acts of this run
    bool IsFirstFindTarget = true;
    bool isCompleted_ = false;
};

/// Lets its actions act every `interval` seconds until `TotalTime`, or once.
class ActionController : public BaseActionController {
public:
    std::vector<Ref<KSkill::Action>> Actions;
    float TotalTime = 0;
    bool SendTargetsToAnotherSkill = false;  // tells the unit's skill controller which units were hit
    int offsetCallAction = 0;                // intervals that are skipped before the first act

    void Reset() override;
    void DoUpdate(float deltaTime, AbilityController& controller) override;
    /// Returns true if it needs no more steps, because its effect lasts as long as the battle.
    bool NeedsNoUpdates() const;

private:
    void CopyActions() override;
    void DoAct(AbilityController& controller);
};

/// Starts actions that last, and advances them at its interval until all have completed.
class ActionOverTimeController : public BaseActionController {
public:
    std::vector<Ref<KSkill::ActionOverTime>> Actions;

    void Init() override;
    void Reset() override;
    void DoUpdate(float deltaTime, AbilityController& controller) override;
    /// Returns true if its actions have begun, and nothing is left to do in later steps.
    bool NeedsNoUpdates() const;

private:
    void CopyActions() override;
    void UpdateOTActions(float elapsed, AbilityController& controller);
    bool CheckActionsCompleted() const;

    bool IsFirst = true;
    float OldTime = 0;
};

}  // namespace talvenor
