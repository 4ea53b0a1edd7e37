#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_set>
#include <utility>
#include <vector>

#include "model/battle/BattleHeroInfo.h"
#include "model/data/ItemInstance.h"
#include "model/rules/BaseAttribute.h"

namespace talvenor {

class ClientDataPlayer;
enum class EClass : int16_t;
enum class GearType : int;
struct ConfigGearRecord;
struct ConfigHeroRecord;

/// Calculates the stats and the power of heroes, and compares gear.
namespace HeroHelper {

// --- Heroes

/// Returns the table row of a hero that a player owns, or null if the item isn't a hero. A trial hero has the
/// row of the hero that it is a copy of.
const ConfigHeroRecord* RowOf(const ItemInstance& hero);
/// Returns the hero's tier, which is never below the rarity that the hero is born with.
int TierOf(const ItemInstance& hero);

/// Returns the stats of a hero or a boss, including what it wears. The second value is the attack speed that
/// its gear, artifact and signature item add, as a share of its own speed. Battles apply it as a buff.
std::pair<BaseAttribute, float> FindBattleStats(const ConfigHeroRecord& row, const BattleHeroInfo& hero);
/// Returns the same stats including that attack speed, as screens show them, and the hero's power. All are 0
/// for an unknown hero.
BaseAttribute FindHeroStats(const BattleHeroInfo& hero);
/// Does the same for one of a player's heroes, also a trial hero. `level` replaces the hero's level unless
/// it is -1.
BaseAttribute FindHeroStats(const ClientDataPlayer& player, const ItemInstance& hero, int level = -1);
/// Returns a team's power, without skins and without what races add to gear.
int GetFormationPowerRating(const HeroTeam& team);

/// Returns the stats that a hero has by its level, tier, division and blessing alone.
BaseAttribute BasicAttribute(const ConfigHeroRecord& row, const BattleHeroInfo& hero);
/// Returns what the hero's signature item adds to the basic stats, which is nothing if the hero has none.
BaseAttribute SignatureAttribute(const ConfigHeroRecord& row, int levelSignature,
                                 const BaseAttribute& basicAttribute);

/// A skill's change between two levels of a hero. GetChangeSkillLevel looks for it in the ultimate, then in
/// the first skill.
struct SkillRise {
    std::string skill;
    int newLevel = 0, currentLevel = 0;
};
std::optional<SkillRise> GetChangeSkillLevel(const ConfigHeroRecord& hero, int levelHero, int levelCompared);

// --- Gears (HeroHelperGears.cpp)

/// Returns a gear or an artifact as it enters a battle with this hero, or null for other items.
std::shared_ptr<HeroGearInfo> ToGearInfo(const ItemInstance& item, const ConfigHeroRecord* hero);
/// Returns the stats of a gear without the race bonus.
BaseAttribute FindGearAttributes(const HeroGearInfo& gear);
BaseAttribute FindGearAttributes(const ItemInstance& gear);
bool IsHeroBonusGear(std::string_view heroCatalogId, const ItemInstance& gear);
int FindGearPower(const ItemInstance& gear);
int FindGearPower(const ConfigGearRecord& gear, int star);
/// Returns the power of a gear for this hero, including the race bonus.
int UpgradedCompareGear(const ItemInstance& gear, const ItemInstance& hero);
/// Returns whether the first gear comes before the second: by rarity, then by stars.
bool CompareGear(const ItemRef& a, const ItemRef& b);
/// Returns, for each slot, the best gear that no other hero wears. Leaves out a slot if the hero already
/// wears a gear of the same rarity and stars there.
Items FindRelevantFreeGears(const ItemInstance& hero, const Items& gears, const std::vector<EClass>& classes,
                            const std::unordered_set<Text>& busyIds, const Items& worn);
/// Returns a set of ultimate gear for a hero, or null if there is none.
List<std::shared_ptr<HeroGearInfo>> GetMaxHeroGear(std::string_view heroCatalogId);

}  // namespace HeroHelper
}  // namespace talvenor
