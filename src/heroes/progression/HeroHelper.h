#pragma once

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

}  // namespace HeroHelper
}  // namespace talvenor
