#include "battle/presentation/CharacterAnimatorController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "battle/replay/Recording.h"
#include "battle/replay/ReplayManager.h"
#include "battle/replay/ReplayPackets.h"
#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "foundation/Timer.h"

namespace talvenor {

DESCRIBE(CharacterAnimatorController, MEMBERS(targetAnimator));

namespace {
constexpr float kBlendSeconds = 0.15f;
constexpr float kSecondsUntilClipPlays = 0.16f;  // seconds until the new clip plays
using Action = AnimStateCurrentFrame;
}  // namespace

void CharacterAnimatorController::OnCreated() {
    if (!targetAnimator) targetAnimator = Owner().GetInChildren<Animator>(true);
}
/// Shows a death that happened while the unit was hidden, for example by a hex.
void CharacterAnimatorController::OnEnabled() {
    if (subscribedTo_ && subscribedTo_->IsDied() && !IsPlayingDiedState()) OnDead(subscribedTo_);
}
void CharacterAnimatorController::OnDisabled() {
    if (!IsEnabled()) Unsubscribe(subscribedTo_);
}

void CharacterAnimatorController::Subscribe(const Ref<BaseCharacter>& unit) {
    if (!unit) return;
    Unsubscribe(unit);
    subscribedTo_ = unit;
    using Me = CharacterAnimatorController;
    unit->OnStartAttack.Add<&Me::OnStartAttack>(this);
    unit->UpdateAttacking.Add<&Me::UpdateSpeedAnimWhenAttack>(this);
    unit->OnEndAttack.Add<&Me::OnEndAttack>(this);
    unit->OnStartMove.Add<&Me::OnStartMove>(this);
    unit->OnEndMove.Add<&Me::OnEndMove>(this);
    unit->OnStun.Add<&Me::OnStun>(this);
    unit->OnAirBone.Add<&Me::OnStun>(this);
    unit->OnEndStun.Add<&Me::OnEndStun>(this);
    unit->OnVictory.Add<&Me::OnVictory>(this);
    unit->OnStartIdle.Add<&Me::OnStartIdle>(this);
    unit->OnInitCharacter.Add<&Me::OnResetAnim>(this);
    unit->OnForceIdle.Add<&Me::OnForceIdle>(this);
    unit->OnRealDead.Add<&Me::OnDead>(this);
}

void CharacterAnimatorController::Unsubscribe(const Ref<BaseCharacter>& unit) {
    if (!unit) return;
    using Me = CharacterAnimatorController;
    unit->OnStartAttack.Remove<&Me::OnStartAttack>(this);
    unit->UpdateAttacking.Remove<&Me::UpdateSpeedAnimWhenAttack>(this);
    unit->OnEndAttack.Remove<&Me::OnEndAttack>(this);
    unit->OnStartMove.Remove<&Me::OnStartMove>(this);
    unit->OnEndMove.Remove<&Me::OnEndMove>(this);
    unit->OnStun.Remove<&Me::OnStun>(this);
    unit->OnAirBone.Remove<&Me::OnStun>(this);
    unit->OnEndStun.Remove<&Me::OnEndStun>(this);
    unit->OnVictory.Remove<&Me::OnVictory>(this);
    unit->OnStartIdle.Remove<&Me::OnStartIdle>(this);
    unit->OnInitCharacter.Remove<&Me::OnResetAnim>(this);
    unit->OnForceIdle.Remove<&Me::OnForceIdle>(this);
    unit->OnRealDead.Remove<&Me::OnDead>(this);
}

/// Blends into another state. Does nothing after a death or a victory, which both set IsDead, because skills
/// and stuns that end late would interrupt their animation.
void CharacterAnimatorController::Fade(std::string_view state, float seconds, float start) {
    if (!targetAnimator->GetBool("IsDead")) targetAnimator->CrossFade(state, seconds, 0, start);
}

// --- Attacks, steps, stuns

void CharacterAnimatorController::OnStartAttack(int attackIndex, const Ref<SceneObject>&) {
    // An interrupted attack resumes at its current time, but never after the moment of the hit, which has to
    // be seen.
    constexpr float kStroke = 0.4f;
    const float start =
        subscribedTo_ ? std::min(subscribedTo_->CurrentAttackTime.Progress(Timer::BattleTime()), kStroke) : 0;
    AddRecordingAnimState(Action::OnPrepareAttack, static_cast<float>(attackIndex) + start);
    if (!targetAnimator) return;
    OnPrepareAttack(attackIndex, start);
    After(kSecondsUntilClipPlays * Timer::FixedTimeSecond(), Ref<CharacterAnimatorController>(this),
          [this] { UpdateSpeedAnimWhenAttack(); });
}

void CharacterAnimatorController::OnPrepareAttack(int attackIndex, float start) {
    if (!targetAnimator) return;
    targetAnimator->SetFloat("AttackIndex", static_cast<float>(attackIndex));
    targetAnimator->SetBool("IsAttacking", true);
    Fade("Attack", kBlendSeconds, start);
}

/// Adapts the speed of the clip, because an attack lasts as long as the unit takes for it, whatever the
/// length of the clip.
void CharacterAnimatorController::UpdateSpeedAnimWhenAttack() {
    if (!targetAnimator || !targetAnimator->IsIn("Attack")) return;
    const AnimationClip* clip = targetAnimator->Clip();
    if (!clip) return;
    const float speed = subscribedTo_ ? subscribedTo_->AttackSpeed() * clip->length : 1;
    SetAttackSpeed(speed);
    AddRecordingAnimState(Action::OnStartAttack, speed);
}
void CharacterAnimatorController::SetAttackSpeed(float speed) {
    if (targetAnimator) targetAnimator->SetFloat("AttackSpeed", speed / Timer::FixedTimeSecond());
}
void CharacterAnimatorController::OnEndAttack() {
    AddRecordingAnimState(Action::OnEndAttack);
    if (targetAnimator) targetAnimator->SetBool("IsAttacking", false);
}

void CharacterAnimatorController::OnStartMove(float clipSpeed) {
    AddRecordingAnimState(Action::OnStartMove);
    if (!targetAnimator) return;
    // While the unit is walking, nothing uses the trigger up. It would interrupt the next attack.
    if (!targetAnimator->IsIn("Move")) targetAnimator->SetTrigger("StartMove");
    targetAnimator->SetBool("IsMoving", true);
    targetAnimator->SetFloat("MoveSpeed", clipSpeed);
}
void CharacterAnimatorController::OnEndMove() {
    AddRecordingAnimState(Action::OnEndMove);
    if (targetAnimator) targetAnimator->SetBool("IsMoving", false);
}

void CharacterAnimatorController::OnStun() {
    if (!targetAnimator) return;
    Fade("Stun", kBlendSeconds);
    targetAnimator->SetBool("IsStun", true);
}
void CharacterAnimatorController::OnStartStun(float duration) {
    AddRecordingAnimState(Action::OnStartStun, duration);
    OnStun();
}
void CharacterAnimatorController::OnEndStun() {
    AddRecordingAnimState(Action::OnEndStun);
    if (targetAnimator) targetAnimator->SetBool("IsStun", false);
}

// --- Idle, victory, death

bool CharacterAnimatorController::IsIdle() const { return targetAnimator && targetAnimator->IsIn("Idle"); }

void CharacterAnimatorController::OnVictory() {
    AddRecordingAnimState(Action::OnVictory);
    if (!targetAnimator) return;
    if (Owner().IsActive() && !targetAnimator->IsIn("Victory"))
        targetAnimator->CrossFade("Victory", kBlendSeconds);
    ResetBool();                              // an ultimate ends with the battle
    targetAnimator->SetBool("IsDead", true);  // so that Fade doesn't interrupt the victory
}
void CharacterAnimatorController::OnStartIdle() {
    AddRecordingAnimState(Action::OnStartIdle);
    if (targetAnimator && !IsIdle()) Fade("Idle", kBlendSeconds * Timer::FixedTimeSecond());
}
void CharacterAnimatorController::OnForceIdle() {
    AddRecordingAnimState(Action::OnForceIdle);
    ResetTrigger();
    ResetBool();
    if (targetAnimator && !IsIdle() && targetAnimator->IsEnabledAndShown()) Fade("Idle", kBlendSeconds);
}
void CharacterAnimatorController::Rise(float speed) {
    AddRecordingAnimState(Action::OnForceIdle, speed);
    if (!targetAnimator) return;
    targetAnimator->SetFloat("DeadSpeed", -speed);
    targetAnimator->CrossFade("Dead", 0.25f, 0, 1);
}
void CharacterAnimatorController::OnResetAnim(const Ref<BaseCharacter>&) {
    ResetTrigger();
    ResetBool();
    if (targetAnimator && Owner().IsActive()) Fade("Idle", kBlendSeconds);
}

/// Plays the death of a unit. A ghost falls only when it is no longer a ghost.
void CharacterAnimatorController::OnDead(const Ref<CCharacter>& unit) {
    if (!targetAnimator && !ReplayManager::IsRecording()) return;
    if (Owner().IsShown()) deathRoutine_ = Run(Die(unit));
}
Routine CharacterAnimatorController::Die(Ref<CCharacter> unit) {
    while (unit && unit->IsGhosted()) co_await NextFrame();
    ForceAnimDead();
}
void CharacterAnimatorController::ForceAnimDead() {
    AddRecordingAnimState(Action::OnDead);
    if (!targetAnimator) return;
    targetAnimator->SetEnabled(true);
    ResetTrigger();
    ResetBool();
    targetAnimator->SetTrigger("StartDie");
    targetAnimator->SetFloat("DeadSpeed", 1);
    targetAnimator->SetBool("IsDead", true);
}
void CharacterAnimatorController::OnResurrect(const Ref<CCharacter>&, bool forceAnimIdle) {
    deathRoutine_.Stop();
    if (forceAnimIdle) OnForceIdle();
}

// --- Skills

void CharacterAnimatorController::OnSetSkillIndex(int index) {
    AddRecordingAnimState(Action::OnSetSkillIndex, static_cast<float>(index));
    if (targetAnimator) targetAnimator->SetFloat("SkillIndex", static_cast<float>(index));
}
void CharacterAnimatorController::OnStartCastSkill(float duration) {
    AddRecordingAnimState(Action::OnStartCastSkill, duration);
    if (!targetAnimator) return;
    Fade("Cast", 0.1f);
    targetAnimator->SetBool("IsCastingSkill", true);
    After(kSecondsUntilClipPlays, Ref<CharacterAnimatorController>(this), [this, duration] {
        const AnimationClip* clip = targetAnimator ? targetAnimator->Clip() : nullptr;
        if (clip && duration > 0) targetAnimator->SetFloat("CastSpeed", clip->length / duration);
    });
}
void CharacterAnimatorController::OnEndCastSkill() {
    AddRecordingAnimState(Action::OnEndCastSkill);
    if (targetAnimator) targetAnimator->SetBool("IsCastingSkill", false);
}
void CharacterAnimatorController::OnStartPerformSkill(float duration) {
    AddRecordingAnimState(Action::OnStartPerformSkill, duration);
    isPerforming_ = true;
    if (!targetAnimator) return;
    targetAnimator->SetBool("IsChanneling", IsChannelingPerform);
    Fade(IsChannelingPerform ? "ChannelingPerform" : "Perform", kBlendSeconds);
    targetAnimator->SetBool("IsPerformingSkill", true);
}
void CharacterAnimatorController::OnEndPerformSkill() {
    if (targetAnimator && !targetAnimator->Clip()) return;
    AddRecordingAnimState(Action::OnEndPerformSkill, targetAnimator ? targetAnimator->Clip()->length : 1);
    isPerforming_ = false;
    if (!targetAnimator) return;
    Fade("PerformEnd", kBlendSeconds);
    targetAnimator->SetBool("IsPerformingSkill", false);
}
void CharacterAnimatorController::StopPerforming() {
    if (!std::exchange(isPerforming_, false)) return;
    AddRecordingAnimState(Action::OnEndPerformSkill, 0);
    if (targetAnimator) targetAnimator->SetBool("IsPerformingSkill", false);
}

void CharacterAnimatorController::ResetTrigger() {
    if (!targetAnimator) return;
    for (const char* name :
         {"StartIdle", "StartCastSkill", "StartDie", "StartVictory", "StartStun", "StartMove"})
        targetAnimator->ResetTrigger(name);
}
void CharacterAnimatorController::ResetBool() {
    if (!targetAnimator) return;
    for (const char* name :
         {"IsStun", "IsAttacking", "IsCastingSkill", "IsPerformingSkill", "IsMoving", "IsDead"})
        targetAnimator->SetBool(name, false);
}

// --- Questions and replays

bool CharacterAnimatorController::Is(std::string_view parameter) const {
    return targetAnimator && targetAnimator->GetBool(parameter);
}
float CharacterAnimatorController::GetNormalizeCurrentAnimStateInfo() const {
    return targetAnimator ? targetAnimator->NormalizedTime() : 0;
}

void CharacterAnimatorController::AddRecordingAnimState(AnimStateCurrentFrame action, float value) {
    if (!ReplayManager::IsRecording()) return;
    const auto end = recordedActions_.begin() + recordedActionCount_;
    const auto known = std::find_if(recordedActions_.begin(), end,
                                    [&](const RecordedAction& told) { return told.action == action; });
    if (known == end) ++recordedActionCount_;
    *known = {action, value};
}

void CharacterAnimatorController::OnReplaySerialize(Recording& recording, uint8_t replayObjectId) {
    const size_t count = std::exchange(recordedActionCount_, 0);
    for (size_t i = 0; i < count; ++i) {
        ReplayAnimationStatePacket packet;
        packet.state = static_cast<uint8_t>(recordedActions_[i].action);
        packet.value = recordedActions_[i].value;
        recording.Add(replayObjectId, ReplayType::ANIM, packet);
    }
}

void CharacterAnimatorController::OnReplayDeserialize(AnimStateCurrentFrame action, float value) {
    if (!std::isfinite(value)) return;
    switch (action) {
        case Action::OnVictory:
            return OnVictory();
        case Action::OnStartIdle:
            return OnStartIdle();
        case Action::OnDead:
            return OnDead(subscribedTo_);
        case Action::OnStartStun:
            return OnStun();
        case Action::OnEndStun:
            return OnEndStun();
        case Action::OnStartCastSkill:
            return OnStartCastSkill(value);
        case Action::OnEndCastSkill:
            return OnEndCastSkill();
        case Action::OnStartPerformSkill:
            return OnStartPerformSkill(value);
        case Action::OnEndPerformSkill:
            return value > 0 ? OnEndPerformSkill() : StopPerforming();
        case Action::OnStartAttack:
            return SetAttackSpeed(value);
        case Action::OnEndAttack:
            return OnEndAttack();
        case Action::OnStartMove:
            return OnStartMove(1);
        case Action::OnEndMove:
            return OnEndMove();
        case Action::OnForceIdle:
            OnForceIdle();
            if (value > 0) Rise(value);
            return;
        case Action::OnPrepareAttack:
            return OnPrepareAttack(TruncToInt(value), value - std::floor(value));
        case Action::OnSetSkillIndex:
            return OnSetSkillIndex(TruncToInt(value));
    }
}

}  // namespace talvenor
