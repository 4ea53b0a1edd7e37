#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/ItemInstance.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

class PFInventory;
enum class ChestType : int;
enum class ERace : int16_t;
enum class GearType : int;
enum class ItemConsumableType : int;
enum class TowerRace : int;
struct CatalogItem;
struct ConfigGearRecord;
struct CustomItemReward;
struct GiftPack;
struct HeroConfigInfo;
struct ShopResonate;

/// The rule book of items and heroes. The servers go by the same rules.
namespace GameShareUtils {

// --- What ids say

bool IsItemCurrency(std::string_view itemId);
/// An ItemRarity; the thousands of the id, without the kind of gear before them.
int GetGearRarityById(int gearId);
/// The race whose gear a chest holds.
ERace GearRaceChoiceChest(std::string_view itemId);
/// "ENHANCE_STONE_T1_K_W" for what knights and warriors wear.
std::string GetEnhanceStoneIdByConfigGear(const ConfigGearRecord& gear, int tier);

// --- Reward bundles

/// Adds what a catalog item contains.
void ConvertCatalogContainerToGiftPack(const CatalogItem* catalogItem, GiftPack& gift);
/// A gift box of the player as a bundle; one without a date to end at ends in a week.
GiftPack ConvertItemInstanceToGiftPack(const ItemInstance& item, const CatalogItem* catalogItem);
/// Null for an empty list.
std::shared_ptr<GiftPack> ConvertCustomItemToGiftPack(const List<std::shared_ptr<CustomItemReward>>& items);
void SetGiftPackReward(const CustomItemReward& item, GiftPack& gift);
/// How often each id is listed, in the order they come.
Map<Text, int> GroupListItemId(const List<Text>& itemIds);

// --- Heroes (GameShareUtilsHeroes.cpp)

constexpr bool IsMaxAscend(int tier, int division) { return tier > 4 && division > 3; }
/// The best heroes, and the level that those who resonate with them rise to. With its slots, the resonance
/// leaves out whoever stands in one, unless the blessing is open.
struct HighestHeroes {
    Items heroes;
    int minLevel = 1;
};
HighestHeroes GetHeroesHighestLevel(const PFInventory& inventory, int numHero,
                                    const ShopResonate* resonate = nullptr);
/// Seven heroes have to be grown enough; their instance ids are added.
bool CanOpenStrengthenBlessing(const PFInventory& inventory, List<Text>& heroesMatchCondition);
/// Each grown hero allows some levels, as far as there are any.
int GetLevelLimitStrengthenBlessing(const PFInventory& inventory);
/// A whole set of a rarity, grown as far as it gets; null when the hero's class has none.
List<std::shared_ptr<HeroGearInfo>> GetHeroGear(std::string_view heroCatalogId, ItemRarity rarity,
                                                bool isRaceBonus = true);

// --- Orders and mappings

/// The order of sigils and emblems. Lists of races have another one: GameFormula::GetIndexRace.
ERace GetRaceByIndex(int index);
/// The place in EquippedGears; -1 for what is no type.
int ConvertGearTypeToIndex(GearType gearType);
/// What a race tower gives.
ItemConsumableType GetHeroCardTypeByTowerRace(TowerRace race, ItemRarity rarity);

}  // namespace GameShareUtils
}  // namespace talvenor
