#pragma once

#include <string>

namespace talvenor {

struct BaseAttribute;
struct ConfigHeroRecord;

/// What each source adds to a hero's stats.
namespace HeroHelper {

/// By its level and ascension alone.
BaseAttribute BasicAttribute(const ConfigHeroRecord& hero, int level, int tier, int division,
                             int levelStrengthen);
/// By its signature item; nothing when it has none.
BaseAttribute SignatureAttribute(const ConfigHeroRecord& hero, int levelSignature,
                                 const BaseAttribute& basicAttribute);
/// By the elder tree of the account.
BaseAttribute ElderTreeAttribute(int levelTree, const BaseAttribute& basicAttribute);
/// By what it wears; nothing for the default look.
BaseAttribute Skin(int skinId, const BaseAttribute& basicAttribute);

/// A skill that has another level at one level of the hero than at another; none when `ability` is empty.
struct SkillChange {
    int before = 0, now = 0;  // -1: locked
    std::string ability;
};
/// The ultimate comes first.
SkillChange GetChangeSkillLevel_Compare(const ConfigHeroRecord& hero, int level, int comparedLevel);

}  // namespace HeroHelper
}  // namespace talvenor
