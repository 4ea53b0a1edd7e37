#include "battle/skills/FlowInitSkill.h"

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillManager.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/CharacterData.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {
namespace {

using KSkill::SkillManager;

/// Returns the unit's skill controller. Creates one if the unit has none.
SkillController& ControllerOf(CCharacter& unit) {
    if (!unit.skillController) {
        SkillController& controller = SkillManager::Instance().GetSkillController();
        controller.owner = &unit;
        unit.skillController = &controller;
    }
    return *unit.skillController;
}

void Give(CCharacter& unit, const std::string& ability, int level) {
    SkillController& controller = ControllerOf(unit);
    if (Ref<DataSkill> record = AbilityManager::Instance().Get("[DataSkill]" + ability))
        SkillManager::Instance().InitSkill(controller, *record, level);
}

enum Which { kUltimate = 1, kSecond = 2 };

void GiveHero(const Ref<CCharacter>& unit, int level, int which) {
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordById(unit->Id());
    if (!hero) return;
    const std::vector<std::string> abilities = unit->AttributeRef->abilities();
    const ConfigSkillLevel& levels = *GameConfigManager::configSkillLevel;
    auto ultimate = [&] {
        const int skillLevel = levels.GetLevelUltimateSkill(hero->GetHeroRarity(), level);
        if ((which & kUltimate) && !abilities.empty() && skillLevel >= 1)
            Give(*unit, abilities[0], skillLevel);
    };
    auto second = [&] {
        const int skillLevel = levels.GetLevelSkill1(hero->GetHeroRarity(), level);
        if ((which & kSecond) && abilities.size() > 1 && skillLevel >= 1)
            Give(*unit, abilities[1], skillLevel);
    };
    if (unit->Id() == kChiron) {  // second skill first, because it prepares his ultimate
        second();
        ultimate();
    } else {
        ultimate();
        second();
    }
}

}  // namespace

void FlowInitSkill::InitSkill(const Ref<CCharacter>& unit, int level) {
    GiveHero(unit, level, kUltimate | kSecond);
}
void FlowInitSkill::InitUltimateSkill(const Ref<CCharacter>& unit, int level) {
    GiveHero(unit, level, kUltimate);
}
void FlowInitSkill::InitPassiveSkill(const Ref<CCharacter>& unit, int level) {
    GiveHero(unit, level, kSecond);
}

void FlowInitSkill::InitBossSkill(const Ref<BaseCharacter>& unit) {
    for (const std::string& ability : unit->AttributeRef->abilities()) Give(*unit, ability, 1);
}

}  // namespace talvenor
