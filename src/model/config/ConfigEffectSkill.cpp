#include "model/config/ConfigEffectSkill.h"

#include <fmt/core.h>

#include "model/config/Columns.h"

namespace talvenor {
namespace {

/// Returns the name of a scene object without "(Clone)" and blanks, as its template has it.
std::string NameOfTemplate(std::string_view objectName) {
    constexpr std::string_view kCopy = "(Clone)";
    std::string name(objectName);
    for (size_t at; (at = name.find(kCopy)) != name.npos;) name.erase(at, kCopy.size());
    std::erase(name, ' ');
    return name;
}

}  // namespace

COLUMNS(ConfigEffectSkillRecord, id, EffectUsage, PrefabName, DummyName, IsLocal);
TABLE(ConfigEffectSkill);

const ConfigEffectSkillRecord* ConfigEffectSkill::GetConfigByUsage(std::string_view usageDescription) const {
    return Find(&ConfigEffectSkillRecord::EffectUsage, usageDescription);
}
const ConfigEffectSkillRecord* ConfigEffectSkill::GetConfigByUsage(std::string_view skillId, int skillLevel,
                                                                   int actionIndex, int index) const {
    return GetConfigByUsage(
        fmt::format("{}_Lv{}.Action{}.Act{}", NameOfTemplate(skillId), skillLevel, actionIndex, index));
}
const ConfigEffectSkillRecord* ConfigEffectSkill::GetConfigsByUsage(std::string_view skillId, int skillLevel,
                                                                    CastingState state, EffectTarget target,
                                                                    ProgressState progress, int index) const {
    return GetConfigByUsage(fmt::format("{}_Lv{}.{}.{}.{}{}", skillId, skillLevel, ToString(state),
                                        ToString(target), ToString(progress), index));
}

ConfigEffectSkill::Effects ConfigEffectSkill::GetConfigsByUsage(std::string_view defineName) const {
    return FindByUsageText(NameOfTemplate(defineName));
}
ConfigEffectSkill::Effects ConfigEffectSkill::GetConfigsByUsage(std::string_view defineName,
                                                                CastingState state, EffectTarget target,
                                                                ProgressState progress) const {
    return FindByUsageText(
        fmt::format("{}.{}.{}.{}", defineName, ToString(state), ToString(target), ToString(progress)));
}

ConfigEffectSkill::Effects ConfigEffectSkill::FindByUsageText(std::string_view text) const {
    Effects effects;
    for (const ConfigEffectSkillRecord* record : Records())
        if (record->EffectUsage.find(text) != std::string::npos) effects.push_back(record);
    return effects;
}

}  // namespace talvenor
