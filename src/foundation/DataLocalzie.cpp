/*
 * Builds the translation key of a skill from its name: "KnightUltimate" becomes
 * "Ability/KNIGHT_ULTIMATE", and "KnightAbility1" becomes "Ability/KNIGHT_ABILITY1".
 */
#include "foundation/DataLocalzie.h"

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"

namespace talvenor {

DESCRIBE(DataLocalzie, Member<&DataLocalzie::NameSkill>(), Member<&DataLocalzie::Parameters>());

std::string DataLocalzie::Des() const {
    std::string term = ReplaceAll(ToUpper(NameSkill), "ULTIMATE", "_ULTIMATE");
    return Translate("Ability/" + ReplaceAll(term, "ABILITY1", "_ABILITY1"));
}

}  // namespace talvenor
