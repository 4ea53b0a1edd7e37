#pragma once

#include <array>
#include <string_view>

#include "battle/replay/ReplayType.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace talvenor {

class Animator;
class BaseCharacter;
class CCharacter;
class Recording;
class SceneObject;

/// Turns what a unit does into states of its model's animator, and records them for replays. In a battle,
/// only KExecuteUnit::FallAndRise controls that animator, too. A battle without a display has no animator.
class CharacterAnimatorController final : public Component {
public:
    Ref<Animator> targetAnimator;
    bool IsChannelingPerform = false;  // which of the two perform states comes next

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void Subscribe(const Ref<BaseCharacter>& unit);
    void Unsubscribe(const Ref<BaseCharacter>& unit);

    void OnStartAttack(int attackIndex, const Ref<SceneObject>& target);
    /// `start` is the share of the animation that is skipped.
    void OnPrepareAttack(int attackIndex, float start = 0);
    void UpdateSpeedAnimWhenAttack();
    void OnEndAttack();
    void OnStartMove(float clipSpeed);
    void OnEndMove();
    void OnStun();
    void OnStartStun(float duration);
    void OnEndStun();
    void OnVictory();
    void OnStartIdle();
    void OnForceIdle();
    void OnResetAnim(const Ref<BaseCharacter>& unit);
    void OnDead(const Ref<CCharacter>& unit);
    void ForceAnimDead();
    /// Lets a fallen unit get up, with the animation of its death played backwards at this speed.
    void Rise(float speed);
    void OnResurrect(const Ref<CCharacter>& unit, bool forceAnimIdle);

    void OnSetSkillIndex(int index);
    void OnStartCastSkill(float duration);
    void OnEndCastSkill();
    void OnStartPerformSkill(float duration);
    void OnEndPerformSkill();
    /// Ends the animation of a skill that doesn't end by itself, such as one that is interrupted.
    void StopPerforming();

    void ResetTrigger();
    void ResetBool();

    bool IsPlayingMovingState() const { return Is("IsMoving"); }
    bool IsPlayingAttackState() const { return Is("IsAttacking"); }
    bool IsPlayingDiedState() const { return Is("IsDead"); }  // also true while the unit cheers
    /// Returns how often the current state has been played through.
    float GetNormalizeCurrentAnimStateInfo() const;

    // --- Replays
    /// Records what has begun and ended since the last call.
    void OnReplaySerialize(Recording& recording, uint8_t replayObjectId);
    void OnReplayDeserialize(AnimStateCurrentFrame action, float value);

private:
    void AddRecordingAnimState(AnimStateCurrentFrame action, float value = 0);
    bool Is(std::string_view parameter) const;
    void SetAttackSpeed(float speed);
    bool IsIdle() const;
    void Fade(std::string_view state, float seconds, float start = 0);
    Routine Die(Ref<CCharacter> unit);

    Ref<BaseCharacter> subscribedTo_;
    RoutineHandle deathRoutine_;
    bool isPerforming_ = false;

    struct RecordedAction {
        AnimStateCurrentFrame action;
        float value;
    };
    std::array<RecordedAction, 16> recordedActions_;  // recorded in this step, once for each action
    size_t recordedActionCount_ = 0;
};

}  // namespace talvenor
