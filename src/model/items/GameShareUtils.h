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
enum class EClass : int16_t;
enum class ERace : int16_t;
enum class GearType : int;
enum class ItemConsumableType : int;
enum class TowerRace : int;
struct CatalogItem;
struct ConfigGearRecord;
struct ConfigHeroRecord;
struct CustomItemReward;
struct GiftPack;
struct HeroConfigInfo;
struct ShopResonate;

/// Rules of items and heroes that the game and its servers share.
namespace GameShareUtils {

// --- Facts that ids contain

bool IsItemCurrency(std::string_view itemId);
/// Returns the ItemRarity of a gear: the thousands digit of the id.
int GetGearRarityById(int gearId);
/// Returns the race whose gear a chest holds, or None for all other items.
ERace GearRaceChoiceChest(std::string_view itemId);
/// Returns the id of the enhancement stone for a gear, such as "ENHANCE_STONE_T1_K_W" for what knights and
/// warriors wear.
std::string GetEnhanceStoneIdByConfigGear(const ConfigGearRecord& gear, int tier);

// --- Reward bundles

/// Adds what a catalog item contains, and takes over its description.
void ConvertCatalogContainerToGiftPack(const CatalogItem* catalogItem, GiftPack& gift);
/// Returns a player's gift box as a bundle. It expires in a week unless the item has a date.
GiftPack ConvertItemInstanceToGiftPack(const ItemInstance& item, const CatalogItem* catalogItem);
/// Returns the rewards as a bundle, or null for an empty list.
std::shared_ptr<GiftPack> ConvertCustomItemToGiftPack(const List<std::shared_ptr<CustomItemReward>>& items);
void SetGiftPackReward(const CustomItemReward& item, GiftPack& gift);
/// Returns how often each id is listed, in the order in which they come.
Map<Text, int> GroupListItemId(const List<Text>& itemIds);

// --- Heroes (GameShareUtilsHeroes.cpp)

constexpr bool IsMaxAscend(int tier, int division) { return tier > 4 && division > 3; }
/// The player's best heroes. With `resonate`, this leaves out heroes in its slots, unless the blessing is
/// open.
struct HighestHeroes {
    Items heroes;
    int minLevel = 1;  // the level of the last one, or of the blessing; 1 if there are too few heroes
};
HighestHeroes GetHeroesHighestLevel(const PFInventory& inventory, int numHero,
                                    const ShopResonate* resonate = nullptr);
/// Returns whether seven heroes have the level and the ascension that the blessing takes. Adds the instance
/// ids of up to seven such heroes to the list.
bool CanOpenStrengthenBlessing(const PFInventory& inventory, List<Text>& heroesMatchCondition);
/// Returns the highest level of the blessing: each hero that is ascended far enough allows five, up to the
/// end of the table.
int GetLevelLimitStrengthenBlessing(const PFInventory& inventory);
/// Returns the class whose gear a hero gets in a ready-made set. Mechs get that of another class.
EClass GearClassOf(const ConfigHeroRecord& hero);
/// Returns a full set of gear of a rarity, or null if the hero's class has none. Only the ids depend on the
/// rarity: `lv`, `rarity` and `tier` are always those of the best ultimate gear.
List<std::shared_ptr<HeroGearInfo>> GetHeroGear(std::string_view heroCatalogId, ItemRarity rarity,
                                                bool isRaceBonus = true);

// --- Orders and mappings

/// Returns a race by its number in GearRaceBonus. GameFormula::GetIndexRace has another order.
ERace GetRaceByIndex(int index);
/// Returns the slot in EquippedGears, or -1 if there is no such type.
int ConvertGearTypeToIndex(GearType gearType);
/// Returns the hero card that a race tower gives, or NONE if there is no such card.
ItemConsumableType GetHeroCardTypeByTowerRace(TowerRace race, ItemRarity rarity);

}  // namespace GameShareUtils
}  // namespace talvenor
