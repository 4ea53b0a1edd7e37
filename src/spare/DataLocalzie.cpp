/*
 * Finds a skill by part of its name and builds the key of its translated description from that
 * name.
 */
#include "spare/DataLocalzie.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"

namespace talvenor {

DESCRIBE(DataLocalzie, MEMBERS(NameSkill, Parameters));
DESCRIBE(DataSkillLocalize, MEMBERS(AllDataSkill));

std::string DataLocalzie::Des() const {
    // Capitals come first, because the words are searched for in capitals. "FireUltimate" becomes
    // "Ability/FIRE_ULTIMATE".
    std::string term = ReplaceAll(ToUpper(NameSkill), "ULTIMATE", "_ULTIMATE");
    return Translate("Ability/" + ReplaceAll(term, "ABILITY1", "_ABILITY1"));
}

const DataLocalzie* DataSkillLocalize::FindDataLocalize(std::string_view name) const {
    const std::string wanted = ToUpper(name);
    const auto at = std::ranges::find_if(AllDataSkill, [&](const DataLocalzie& skill) {
        // The first skill whose name contains the text wins, so an empty name finds the first of
        // all.
        return ToUpper(skill.NameSkill).find(wanted) != std::string::npos;
    });
    // The pointer leads into the list and is valid only until the list changes.
    return at == AllDataSkill.end() ? nullptr : &*at;
}

}  // namespace talvenor
