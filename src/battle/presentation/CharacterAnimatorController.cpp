#include "battle/presentation/CharacterAnimatorController.h"

#include "battle/units/BaseCharacter.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "foundation/Timer.h"

namespace talvenor {

DESCRIBE(CharacterAnimatorController, Member<&Self::targetAnimator>());

namespace {
constexpr float kBlend = 0.15f;
constexpr float kBlended = 0.16f;  // by now the new clip plays
}  // namespace

void CharacterAnimatorController::OnCreated() {
    if (!targetAnimator) targetAnimator = Owner().GetInChildren<Animator>(true);
}
void CharacterAnimatorController::OnDisabled() { Unsubscribe(subscribedTo_); }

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

/// Skills and stuns that end late move neither the dead nor the winners.
void CharacterAnimatorController::Fade(std::string_view state, float seconds) {
    if (!targetAnimator->GetBool("IsDead")) targetAnimator->CrossFade(state, seconds);
}

// --- Attacks, steps, stuns

void CharacterAnimatorController::OnStartAttack(int attackIndex, const Ref<SceneObject>&) {
    if (!targetAnimator) return;
    targetAnimator->SetFloat("AttackIndex", static_cast<float>(attackIndex));
    targetAnimator->SetBool("IsAttacking", true);
    Fade("Attack", kBlend);
    After(kBlended * Timer::FixedTimeSecond(), Ref<CharacterAnimatorController>(this),
          [this] { UpdateSpeedAnimWhenAttack(); });
}

/// An attack lasts as long as the unit takes for one, whatever the length of the clip.
void CharacterAnimatorController::UpdateSpeedAnimWhenAttack() {
    if (!targetAnimator || !targetAnimator->IsIn("Attack")) return;
    const AnimationClip* clip = targetAnimator->Clip();
    if (!clip) return;
    const float speed = subscribedTo_ ? subscribedTo_->AttackSpeed() * clip->length : 1;
    targetAnimator->SetFloat("AttackSpeed", speed / Timer::FixedTimeSecond());
}
void CharacterAnimatorController::OnEndAttack() {
    if (targetAnimator) targetAnimator->SetBool("IsAttacking", false);
}

void CharacterAnimatorController::OnStartMove(float clipSpeed) {
    if (!targetAnimator) return;
    targetAnimator->SetTrigger("StartMove");
    targetAnimator->SetBool("IsMoving", true);
    targetAnimator->SetFloat("MoveSpeed", clipSpeed);
}
void CharacterAnimatorController::OnEndMove() {
    if (targetAnimator) targetAnimator->SetBool("IsMoving", false);
}

void CharacterAnimatorController::OnStun() {
    if (!targetAnimator) return;
    Fade("Stun", kBlend);
    targetAnimator->SetBool("IsStun", true);
}
void CharacterAnimatorController::OnEndStun() {
    if (targetAnimator) targetAnimator->SetBool("IsStun", false);
}

// --- Idle, victory, death

bool CharacterAnimatorController::IsIdle() const { return targetAnimator && targetAnimator->IsIn("Idle"); }

void CharacterAnimatorController::OnVictory() {
    if (!targetAnimator) return;
    if (Owner().IsActive()) targetAnimator->CrossFade("Victory", kBlend);
    targetAnimator->SetBool("IsDead", true);  // nothing else moves it any more
}
void CharacterAnimatorController::OnStartIdle() {
    if (targetAnimator && !IsIdle()) Fade("Idle", kBlend * Timer::FixedTimeSecond());
}
void CharacterAnimatorController::OnForceIdle() {
    ResetTrigger();
    ResetBool();
    if (targetAnimator && !IsIdle() && targetAnimator->IsActing()) Fade("Idle", kBlend);
}
void CharacterAnimatorController::OnResetAnim(const Ref<BaseCharacter>&) {
    ResetTrigger();
    ResetBool();
    if (targetAnimator && Owner().IsActive()) Fade("Idle", kBlend);
}

/// A ghost falls only when it stops being one.
void CharacterAnimatorController::OnDead(const Ref<CCharacter>& unit) {
    if (targetAnimator && Owner().IsShown()) deathRoutine_ = Run(Die(unit));
}
Routine CharacterAnimatorController::Die(Ref<CCharacter> unit) {
    while (unit && unit->IsGhosted()) co_await NextFrame();
    ForceAnimDead();
}
void CharacterAnimatorController::ForceAnimDead() {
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
    if (targetAnimator) targetAnimator->SetFloat("SkillIndex", static_cast<float>(index));
}
void CharacterAnimatorController::OnStartCastSkill(float duration) {
    if (!targetAnimator) return;
    Fade("Cast", 0.1f);
    targetAnimator->SetBool("IsCastingSkill", true);
    After(kBlended, Ref<CharacterAnimatorController>(this), [this, duration] {
        const AnimationClip* clip = targetAnimator ? targetAnimator->Clip() : nullptr;
        if (clip && clip->length > 0) targetAnimator->SetFloat("CastSpeed", duration / clip->length);
    });
}
void CharacterAnimatorController::OnEndCastSkill() {
    if (targetAnimator) targetAnimator->SetBool("IsCastingSkill", false);
}
void CharacterAnimatorController::OnStartPerformSkill(float) {
    if (!targetAnimator) return;
    targetAnimator->SetBool("IsChanneling", IsChannelingPerform);
    Fade(IsChannelingPerform ? "ChannelingPerform" : "Perform", kBlend);
    targetAnimator->SetBool("IsPerformingSkill", true);
}
void CharacterAnimatorController::OnEndPerformSkill() {
    if (!targetAnimator || !targetAnimator->Clip()) return;
    Fade("PerformEnd", kBlend);
    targetAnimator->SetBool("IsPerformingSkill", false);
}
void CharacterAnimatorController::SetPerforming(bool value) {
    if (targetAnimator) targetAnimator->SetBool("IsPerformingSkill", value);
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

}  // namespace talvenor
