/*
 * Runs a skill through two phases that are linked by events. Init must hook the handlers to the
 * phases before use; DoUseSkill then enters the cast or goes straight to the perform. The exit of
 * the cast starts the perform, and the exit of the perform completes the skill, while other
 * handlers keep the animator in step. Interrupt leaves this path early. An ultimate takes the same
 * path after emptying its fury.
 */
#include "battle/skills/ActiveSkill.h"

#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/CBehaviour.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/units/BaseController.h"

namespace talvenor {

void ActiveSkill::InitDataSkill(DataSkill& data, int level) {
    constexpr std::string_view kPrefix = "[DataSkill]";
    std::string name = data.AbilityName;
    // Each search starts from the beginning again, so every occurrence is removed, wherever it
    // stands in the name.
    for (size_t at; (at = name.find(kPrefix)) != name.npos;) name.erase(at, kPrefix.size());
    ReadCommon(data, level, name);
    // A phase gathers state while it runs, so the skill takes deep copies and leaves the record's
    // originals untouched.
    Casting = data.casting ? data.casting->DeepCopy() : nullptr;
    Perform = data.perform ? data.perform->DeepCopy() : nullptr;
    NumberOfUses = data.NumberOfUses;
    IsPerformWhenInterrupt = data.IsPerformWhenInterrupt;
    CanLaunchWhenPerform = data.CanLaunchWhenPerform;
}

// The events are cleared before the handlers are added. Otherwise a second Init would hook them
// twice, and one exit of the cast would start the perform two times.
void ActiveSkill::Init() {
    if (AbilityController_ && owner) AbilityController_->SetCharacterOwner(owner);
    if (Casting) {
        Casting->DoEnter.Clear();
        Casting->DoExit.Clear();
        Casting->DoEnter.Add<&ActiveSkill::VisualWhenCasting>(this);
        Casting->DoExit.Add<&ActiveSkill::VisualWhenEndCast>(this);
        Casting->DoExit.Add<&ActiveSkill::ChangeToPerform>(this);
    }
    if (Perform) {
        Perform->DoEnter.Clear();
        Perform->DoEndPerfom.Clear();
        Perform->DoExit.Clear();
        Perform->DoEnter.Add<&ActiveSkill::VisualWhenPerformCast>(this);
        Perform->DoEndPerfom.Add<&ActiveSkill::VisualWhenEndPerform>(this);
        Perform->DoExit.Add<&ActiveSkill::SkillComplete>(this);
        if (owner) Perform->onCharacter = owner;
    }
    InitTrigger();
}

void ActiveSkill::DoUseSkill() {
    ++amountCurrent;
    SetCompleted(false);
    IsInterup = false;
    Shaker::Shake(CameraShakeWhenInit);
    // A cast with a TotalTime of 0 is skipped like a missing one.
    if (Casting && Casting->TotalTime > 0) return TransitionToBehaviour(Casting.get());
    if (Perform) Perform->CameraShakeWhenLaunch = CameraWhenLaunchAbility;
    ChangeToPerform();
}

void ActiveSkill::ChangeToPerform() { TransitionToBehaviour(Perform.get()); }

void ActiveSkill::VisualWhenCasting() {
    if (!CAnimator) return;
    CAnimator->OnSetSkillIndex(SkillIndex);
    CAnimator->OnStartCastSkill(Casting->TotalTime);
}
void ActiveSkill::VisualWhenEndCast() {
    if (CAnimator) CAnimator->OnEndCastSkill();
}
void ActiveSkill::VisualWhenPerformCast() {
    if (!CAnimator) return;
    CAnimator->IsChannelingPerform = Perform->IsChannellingWhenPerform;
    CAnimator->OnSetSkillIndex(SkillIndex);
    CAnimator->OnStartPerformSkill(Perform->TotalTime);
}
void ActiveSkill::VisualWhenEndPerform() {
    if (CAnimator && !IsInterup) CAnimator->OnEndPerformSkill();
}

void ActiveSkill::Interrupt() {
    if (Casting) Casting->TurnOffVFX();
    if (Perform) Perform->TurnOffVFX();
    // Set before the phases are ended below, because VisualWhenEndPerform stays silent once it is
    // true.
    IsInterup = true;
    if (!currentBehaviour) return;
    if (currentBehaviour == Casting.get()) {
        VisualWhenEndCast();
        if (!IsPerformWhenInterrupt) return SkillComplete();
        // Force fixes the strength by the progress reached, but raises DoInterrupt and not DoExit.
        // The perform therefore has to be started by hand here, as the end of the cast animation
        // was above.
        Casting->Force(*AbilityController_);
        ChangeToPerform();
    } else {
        if (CanLaunchWhenPerform) Perform->Force(*AbilityController_);  // completes the skill as well
        SkillComplete();
    }
}

void ActiveSkill::SkillComplete() {
    Skill::SkillComplete();
    // An interrupted perform may never reach its own Completed, so the aim is forgotten here too.
    if (Perform) Perform->ForgetLookAt();
    if (CAnimator) CAnimator->StopPerforming();
}

void ActiveSkill::DoReset() {
    Skill::DoReset();
    IsInterup = false;
    if (Casting) Casting->Reset();
    if (Perform) Perform->Reset();
    for (const Ref<SkillTrigger>& trigger : Triggers)
        if (trigger) trigger->Reset();
}

void ActiveSkill::Exit() {
    Skill::Exit();
    IsInterup = false;
    // Without these handlers, a phase that still ends can neither start the perform nor complete
    // the skill. Init has to hook them again before the next use.
    if (Casting) Casting->DoExit.Clear();
    if (Perform) Perform->DoExit.Clear();
}

void UltimateSkill::InitDataSkill(DataSkill& data, int level) {
    ActiveSkill::InitDataSkill(data, level);
    // Must follow the base call, which copies the limit from the record.
    NumberOfUses = -1;
}

void UltimateSkill::CalculateMana() {
    if (owner) owner->SetFury(0);
}

void UltimateSkill::DoUseSkill() {
    // Fury is spent before the first phase begins, and Interrupt doesn't give it back.
    CalculateMana();
    if (owner) {
        VFXSettings ring;  // its time is counted in steps of the battle, so it is right at any speed
        ring.VfxName = owner->IdTeam() != 0 ? "Fx_Ulti_Enemy" : "Fx_Ulti_Ally";
        ring.Duration = 1.5f;
        ring.SpawnAt(owner->Position());
    }
    ActiveSkill::DoUseSkill();
}

}  // namespace talvenor
