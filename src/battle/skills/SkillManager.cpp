#include "battle/skills/SkillManager.h"

#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/PassiveSkill.h"
#include "battle/skills/SkillController.h"

namespace talvenor::KSkill {

std::shared_ptr<Skill> SkillManager::FindSkillToUse(const DataSkill& record) {
    switch (record.type) {
        case SkillType::Ultimate:
            return std::make_shared<UltimateSkill>();
        case SkillType::Passive:
            return std::make_shared<PassiveSkill>();
        case SkillType::Active:
            return std::make_shared<ActiveSkill>();
        default:
            return nullptr;
    }
}

std::shared_ptr<Skill> SkillManager::InitSkill(SkillController& controller, DataSkill& record, int level) {
    std::shared_ptr<Skill> skill = FindSkillToUse(record);
    if (!skill) return nullptr;
    ALlSkill.push_back(skill);
    skill->InitDataSkill(record, level);
    controller.AddNewSkill(skill);
    skill->SkillController = &controller;
    skill->Init();
    return skill;
}

SkillController& SkillManager::GetSkillController() {
    talvenor::SkillController& controller = Owner().Add<talvenor::SkillController>();
    controllers_.push_back(&controller);
    return controller;
}

void SkillManager::ClearAll() {
    const std::vector<Ref<talvenor::SkillController>> controllers = std::move(controllers_);
    controllers_.clear();
    for (const Ref<talvenor::SkillController>& controller : controllers)
        if (controller) DestroyNow(controller);
    const std::vector<std::shared_ptr<Skill>> skills = std::move(ALlSkill);
    ALlSkill.clear();
    for (const std::shared_ptr<Skill>& skill : skills) skill->Exit();
}

}  // namespace talvenor::KSkill
