#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "battle/skills/TargetBehaviour.h"
#include "battle/values/SkillValues.h"
#include "engine/core/Event.h"

namespace talvenor {

class AbilityController;
class CharacterCustomEffectSettings;
class Interrupt;
class Skill;
class VFXSettings;
class VFxSettingBasedOnEvent;
class VfxOnMarker;

/// A timed phase of an active skill: the cast or the perform. The record of a skill holds the originals, and
/// every skill runs copies of its own.
class CBehaviour : public Object {
public:
    float TotalTime = 0;
    float interval = 0;  // seconds until the first act, and between acts; above TotalTime, it acts at once
    std::vector<Ref<Interrupt>> Interupts;
    Ref<PrevFindPositionToPerform> LookAt;
    std::shared_ptr<VFXSettings> VFXOnCaster, VFXWhenAction;
    std::shared_ptr<VFxSettingBasedOnEvent> VFXAtCaster;
    std::shared_ptr<CharacterCustomEffectSettings> customVfxOnCaster;
    std::string SFXWhenPerform;  // {0} is the unit's id

    Event<void()> DoEnter, DoEndPerfom, DoExit, DoInterrupt;
    bool IsCompleted = false;

    virtual void Enter(Skill& skill);
    virtual void DoUpdate(AbilityController& controller, float deltaTime);
    virtual void DoAbility(AbilityController& controller);
    /// Ends the phase early, and acts with the progress reached.
    virtual void Force(AbilityController& controller);
    virtual void Completed();
    void Exit() { DoExit(); }
    virtual void Reset();
    void TurnOffVFX();
    float Progress() const;

protected:
    /// Copies the parts that a skill's own copy of a phase must not share with the record.
    void CopyParts();
    bool ActsAtOnce() const { return interval > TotalTime || (interval == 0 && TotalTime == 0); }
    bool IsActDue(float deltaTime) const;
    /// Turns the owner a share of the way towards a place.
    static void TurnTo(AbilityController& controller, Vector3 place, float share);
    void ShowMarkers(Skill& skill, std::string_view usage, float duration);

    float currentOverTime = 0;
    int amount = 0;  // how often it has launched the ability

private:
    std::vector<std::shared_ptr<VfxOnMarker>> VfxOnMarkerStartCaster;
    bool triedFetch_ = false;
};

/// The wind-up. Its progress scales the damage and the crowd control of the ability.
class CastSkill : public CBehaviour {
public:
    DamageNormalize normalize;
    CCNormalize cc;

    std::shared_ptr<CastSkill> DeepCopy() const;
    void Enter(Skill& skill) override;
    void DoAbility(AbilityController& controller) override;

private:
    /// The factors that casts have given their abilities, one entry for each different set. They are kept
    /// because lasting effects still refer to them during later casts.
    struct Factors {
        DamageNormalize damage;
        CCNormalize control;
    };
    std::deque<Factors> given_;
};

/// The phase that launches the ability, with its sound and effects, while the unit turns towards its aim.
class PerformSkill : public CBehaviour {
public:
    bool IsChannellingWhenPerform = false;
    float TimeChannelling = 0;  // when the channel ends
    int MaxiumPerform = 1;      // the most acts, if JustPerformOnce is off
    bool JustPerformOnce = true;
    bool IsCanMoveWhenPerform = false;
    bool IsCompletedWhenAbilityCompleted = false;
    std::string CameraShakeWhenLaunch;
    bool IsJustFindLookAtOnce = false;
    bool IsForceLookAtAnotherPosition = false;
    Vector3 PositionLookAt_{0};
    Ref<CCharacter> onCharacter;

    std::shared_ptr<PerformSkill> DeepCopy() const;
    void Enter(Skill& skill) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoAbility(AbilityController& controller) override;
    void Force(AbilityController& controller) override;
    void Completed() override;
    void ForgetLookAt() { isFound_ = false; }

private:
    void LookAtAim(AbilityController& controller);
    void LetMove(bool canMove);
    bool isFound_ = false;
};

}  // namespace talvenor
