#include "battle/skills/Skill.h"

#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/CBehaviour.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/units/CCharacter.h"
#include "foundation/Timer.h"

namespace talvenor {

void Skill::ReadCommon(DataSkill& data, int level, const std::string& abilityName) {
    SkillIndex = data.Index;
    CameraShakeWhenInit = data.CameraShakeWhenInit;
    CameraWhenLaunchAbility = data.ShakeWhenLaunch;
    AbilityName = abilityName + "_Lv" + std::to_string(level);
    ability = AbilityManager::Instance().GetAbility(AbilityName);
    triggerTemplates_ = data.TriggersPassToAbility(level);
    IsMultiAbility = data.isMultiAbility;
    IsInterup = false;
}

void Skill::Init() {
    DoReset();
    if (AbilityController_ && owner) AbilityController_->SetCharacterOwner(owner);
    InitTrigger();
}

void Skill::InitTrigger() {
    for (const Ref<SkillTrigger>& trigger : Triggers)
        if (trigger) trigger->Exit(*this);
    if (triggerTemplates_.empty()) {
        if (NumberOfUses != amountCurrent) RequestUseSkill(SkillController);
        return;
    }
    Triggers.clear();
    for (const Ref<SkillTrigger>& trigger : triggerTemplates_) {
        Ref<SkillTrigger> copy = CopyForBattle(trigger);
        if (!Triggers.empty()) Triggers.back()->Next(copy);
        Triggers.push_back(copy);
    }
    Triggers.front()->Init(*this);  // the others only decide, when the chain reaches them
}

void Skill::RequestUseSkill(const Ref<talvenor::SkillController>& controller) {
    controller->ReceiveRequestUseSkill(shared_from_this());
}

void Skill::UseSkill() {
    Timer::Leave<&Skill::DoUpdate>(this);
    Timer::Follow<&Skill::DoUpdate>(this);
    OnUseSkill(shared_from_this());
    DoUseSkill();
}

void Skill::DoUseSkill() {
    IsInterup = false;
    ++amountCurrent;
    AbilityController_->StartAbility();
    Shaker::Shake(CameraWhenLaunchAbility);
}

void Skill::DoUpdate(float) {
    if (isCompleted_) return;
    if (!owner || owner->IsAlive() == owner->IsGhosted()) return Interrupt();
    if (currentBehaviour) {
        currentBehaviour->DoUpdate(*AbilityController_, AbilityManager::DELTATIME());
    } else {
        SkillComplete();
    }
}

void Skill::TransitionToBehaviour(CBehaviour* next) {
    currentBehaviour = next;
    if (!next) return;
    next->Enter(*this);
    next->DoUpdate(*AbilityController_, AbilityManager::DELTATIME());
}

void Skill::SkillComplete() {
    Timer::Leave<&Skill::DoUpdate>(this);  // first, because a handler of the end may use it again
    currentBehaviour = nullptr;
    IsInterup = false;
    SetCompleted(true);
    for (size_t i = 0; i < Triggers.size(); ++i)
        if (Triggers[i]) Triggers[i]->Reset();
    OnCompleted(owner, shared_from_this());
}

void Skill::DoReset() {
    amountCurrent = 0;
    SetCompleted(false);
}

void Skill::SetCompleted(bool isCompleted) {
    isCompleted_ = isCompleted;
    // A unit doesn't attack while it uses a skill, so its decisions may change.
    if (owner) owner->changeCounter.RaiseForOwnDecisions();
    if (SkillController) SkillController->InvalidateDecisions();
}

void Skill::Exit() {
    DoReset();
    for (const Ref<SkillTrigger>& trigger : Triggers)
        if (trigger) trigger->Exit(*this);
    Timer::Leave<&Skill::DoUpdate>(this);
}

void Skill::SwitchCaster(const Ref<CCharacter>& caster) {
    for (const Ref<SkillTrigger>& trigger : Triggers)
        if (trigger) trigger->SwitchCaster(*this, caster);
}

}  // namespace talvenor
