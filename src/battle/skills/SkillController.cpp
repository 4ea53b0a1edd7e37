#include "battle/skills/SkillController.h"

#include <algorithm>

#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/PassiveSkill.h"
#include "battle/skills/SkillManager.h"
#include "battle/units/CCharacter.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void SkillController::Init() {
    OnAnotherAbility.Clear();
    OnAddNew.Clear();
    queue_.clear();
    InvalidateDecisions();
}

void SkillController::AddNewSkill(const std::shared_ptr<Skill>& skill) {
    skill->SkillController = this;
    skill->owner = owner;
    if (std::ranges::find(AllSkills, skill) != AllSkills.end()) return;
    OnAddNew(*this, skill);
    AllSkills.push_back(skill);
}

void SkillController::InvalidateDecisions() {
    if (owner) owner->changeCounter.RaiseForOwnDecisions();
}

bool SkillController::IsExecute() const { return CurrentSkill && !CurrentSkill->IsCompleted(); }

void SkillController::ReceiveRequestUseSkill(const std::shared_ptr<Skill>& skill) {
    if (std::ranges::find(queue_, skill) != queue_.end()) return;
    queue_.push_back(skill);
    InvalidateDecisions();
    if (!IsExecute() && owner && owner->IsUseSkill()) FindNext();
}

void SkillController::FindNext() {
    if (queue_.empty() || !owner || owner->IsResurrectting()) return;
    if (owner->IsAlive() && owner->IsGhosted()) return;  // its next step would interrupt the skill
    std::shared_ptr<Skill> next = queue_.front();
    queue_.pop_front();
    InvalidateDecisions();
    next->DoReset();
    UseSkill(next);
}

void SkillController::UseSkill(const std::shared_ptr<Skill>& given) {
    // A copy, because the calls below may replace the member that `given` refers to.
    std::shared_ptr<Skill> skill = given;
    CurrentSkill = skill;
    InvalidateDecisions();
    if (owner && owner->IsDied() == owner->IsGhosted() && !owner->IsResurrectting())
        skill->CAnimator = owner->Owner().GetInChildren<CharacterAnimatorController>();
    skill->owner = owner;
    skill->AbilityController_ = &AbilityManager::Instance().GetAbilityController(skill, skill->ability);
    skill->UseSkill();
    OnSkillUsed(skill);
    if (owner) owner->OnUseSkill(owner, skill);
}

void SkillController::UseSkillForTest() {
    if (!forTest) return;
    const std::shared_ptr<Skill> skill =
        KSkill::SkillManager::Instance().InitSkill(*this, *forTest, LevelForTest);
    if (!skill) return;
    std::erase(queue_, skill);  // a skill without triggers has already queued itself
    skill->DoReset();
    UseSkill(skill);
}

void SkillController::EndCurrentSKill() {
    if (CurrentSkill) CurrentSkill->DoReset();
    CurrentSkill = nullptr;
    InvalidateDecisions();
}

std::shared_ptr<Skill> SkillController::FindUltimateSkill() const {
    auto at =
        std::ranges::find_if(AllSkills, [](const auto& s) { return dynamic_cast<UltimateSkill*>(s.get()); });
    return at == AllSkills.end() ? nullptr : *at;
}

std::shared_ptr<Skill> SkillController::FindPassiveSkill() const {
    auto at =
        std::ranges::find_if(AllSkills, [](const auto& s) { return dynamic_cast<PassiveSkill*>(s.get()); });
    return at == AllSkills.end() ? nullptr : *at;
}

std::shared_ptr<Skill> SkillController::FindSkillBasedOnAbility(const std::type_info& abilityClass) const {
    for (const std::shared_ptr<Skill>& skill : AllSkills)
        if (const BaseAbility* ability = skill->ability.Get(); ability && typeid(*ability) == abilityClass)
            return skill;
    return nullptr;
}

void SkillController::SwitchOwner(const Ref<CCharacter>& newOwner) {
    for (const std::shared_ptr<Skill>& skill : AllSkills) {
        skill->SwitchCaster(newOwner);
        skill->owner = newOwner;
        if (auto* controllers = AbilityManager::Instance().SkillsMapping.Find(skill))
            for (const Ref<AbilityController>& controller : *controllers)
                if (controller) controller->SetCharacterOwner(newOwner);
    }
    InvalidateDecisions();
    newOwner->skillController = this;
    owner = newOwner;
    InvalidateDecisions();
}

void SkillController::DoAbilityFromAnotherAbilityHit(const Ref<IAbilityExecuter>& caster,
                                                     const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < ActionsFromAnotherSkill.size(); ++i)
        if (ActionsFromAnotherSkill[i])
            ActionsFromAnotherSkill[i]->Act(caster, targets, owner->GetPowerSpellFactor());
    OnAnotherAbility(caster, targets);
}

}  // namespace talvenor
