#include "battle/skills/SkillManager.h"

#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/PassiveSkill.h"
#include "battle/skills/SkillController.h"
#include "engine/values/Map.h"

namespace talvenor {

static const SkillClass<UltimateSkill> ultimate(SkillType::Ultimate);
static const SkillClass<PassiveSkill> passive(SkillType::Passive);
static const SkillClass<ActiveSkill> active(SkillType::Active);

namespace KSkill {

static Map<SkillType, SkillManager::Maker>& Makers() {
    static Map<SkillType, SkillManager::Maker> makers(kEmpty);
    return makers;
}

void SkillManager::Register(SkillType type, Maker make) { Makers()[type] = make; }

std::shared_ptr<Skill> SkillManager::FindSkillToUse(const DataSkill& record) {
    const Maker* make = Makers().Find(record.type);
    return make ? (*make)() : nullptr;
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

}  // namespace KSkill
}  // namespace talvenor
