#include "battle/skills/PassiveSkill.h"

#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DataSkill.h"

namespace talvenor {

void PassiveSkill::InitDataSkill(DataSkill& data, int level) {
    ReadCommon(data, level, data.AbilityName);
    NumberOfUses = data.NumberOfUses;
    IsJustOne = data.IsJustOne;
    IsResetTriggerWhenAbilityCompleted = data.IsCompletedWhenAbilityCompleted;
}

void PassiveSkill::Init() {
    AbilityController_ = &AbilityManager::Instance().GetAbilityController(shared_from_this(), ability);
    Skill::Init();
    if (IsResetTriggerWhenAbilityCompleted)
        AbilityController_->OnCompleted.Add<&PassiveSkill::SkillComplete>(this);
}

void PassiveSkill::Exit() {
    if (AbilityController_) AbilityController_->OnCompleted.Remove<&PassiveSkill::SkillComplete>(this);
    Skill::Exit();
}

void PassiveSkill::RequestUseSkill(const Ref<talvenor::SkillController>&) {
    if (IsJustOne && count > 0) return;
    ++count;  // first, because the use may fire its own trigger again
    UseSkill();
    if (!IsResetTriggerWhenAbilityCompleted) SkillComplete();
}

}  // namespace talvenor
