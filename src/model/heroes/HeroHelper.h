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

/// The numbers of heroes and their gear.
namespace HeroHelper {

// --- Heroes

/// What a hero or a boss with this row fights with. The attack speed that it gets from outside is the second,
/// as a share of its own: battles give it as a buff.
std::pair<BaseAttribute, float> FindBattleStats(const ConfigHeroRecord& row, const BattleHeroInfo& hero);
/// The same in one, as screens show it, and its power. An unknown hero has none.
BaseAttribute FindHeroStats(const BattleHeroInfo& hero);
/// One of a player's, also one that is lent. A level other than -1 takes the place of its own.
BaseAttribute FindHeroStats(const ClientDataPlayer& player, const ItemInstance& hero, int level = -1);
/// A team's power, without skins and without what races add to gear.
int GetFormationPowerRating(const HeroTeam& team);

/// By its level, tier and division alone.
BaseAttribute BasicAttribute(const ConfigHeroRecord& row, const BattleHeroInfo& hero);
/// What its signature item adds to that; nothing when it has none.
BaseAttribute SignatureAttribute(const ConfigHeroRecord& row, int levelSignature,
                                 const BaseAttribute& basicAttribute);

/// Which skill rises on the way from one hero level to another, the ultimate first; null when none does.
struct SkillRise {
    std::string skill;
    int newLevel = 0, currentLevel = 0;
};
std::optional<SkillRise> GetChangeSkillLevel(const ConfigHeroRecord& hero, int levelHero, int levelCompared);

// --- Gears (HeroHelperGears.cpp)

/// A gear or an artifact as it enters a battle with this hero; null for other items.
std::shared_ptr<HeroGearInfo> ToGearInfo(const ItemInstance& item, const ConfigHeroRecord* hero);
/// What a gear adds at its stars and, if it's an ultimate one, at its enhance tier.
BaseAttribute FindGearAttributes(const HeroGearInfo& gear);
BaseAttribute FindGearAttributes(const ItemInstance& gear);
bool IsHeroBonusGear(std::string_view heroCatalogId, const ItemInstance& gear);
int FindGearPower(const ItemInstance& gear);
int FindGearPower(const ConfigGearRecord& gear, int star);
/// How much a gear is worth to a hero, with what its race adds.
int UpgradedCompareGear(const ItemInstance& gear, const ItemInstance& hero);
/// Whether the first comes before the second: by rarity, then by stars.
bool CompareGear(const ItemRef& a, const ItemRef& b);
/// The best gear for each slot that nobody wears and that isn't just like the hero's own.
Items FindRelevantFreeGears(const ItemInstance& hero, const Items& gears, const std::vector<EClass>& classes,
                            const std::unordered_set<Text>& busyIds, const Items& worn);
/// The best set there is for a hero; null when its class has none.
List<std::shared_ptr<HeroGearInfo>> GetMaxHeroGear(std::string_view heroCatalogId);

}  // namespace HeroHelper
}  // namespace talvenor
