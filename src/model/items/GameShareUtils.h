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
/// "Hero" for a hero; everything else is a class of its own.
std::string GetItemClassById(std::string_view itemId);
/// An ItemRarity; the thousands of the id, without the kind of gear before them.
int GetGearRarityById(int gearId);
/// The race whose gear a chest holds.
ERace GearRaceChoiceChest(std::string_view itemId);
/// "ENHANCE_STONE_T1_K_W" for what knights and warriors wear.
std::string GetEnhanceStoneIdByConfigGear(const ConfigGearRecord& gear, int tier);
ChestType GetChestTypeByItemRarity(ItemRarity rarity);
std::string_view GetRarityName(int rarity);

// --- Reward bundles

/// Adds what a catalog item contains.
void ConvertCatalogContainerToGiftPack(const CatalogItem* catalogItem, GiftPack& gift);
/// A gift box of the player as a bundle; one without a date to end at ends in a week.
GiftPack ConvertItemInstanceToGiftPack(const ItemInstance& item, const CatalogItem* catalogItem);
/// Null for an empty list.
std::shared_ptr<GiftPack> ConvertCustomItemToGiftPack(const List<std::shared_ptr<CustomItemReward>>& items);
void SetGiftPackReward(const CustomItemReward& item, GiftPack& gift);
void SetGiftPackRewards(const List<std::shared_ptr<CustomItemReward>>& items, GiftPack& gift);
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
int GetLevelLimitStrengthenBlessing(const PFInventory& inventory);
BattleHeroInfo GetHeroInfoFromPowerRating(int id, int idx, int power);
List<std::shared_ptr<BattleHeroInfo>> HeroFromConfigToList(
    const Map<int, std::shared_ptr<HeroConfigInfo>>& heroes);
/// A whole set of a rarity, grown as far as it gets; null when the hero's class has none.
List<std::shared_ptr<HeroGearInfo>> GetHeroGear(std::string_view heroCatalogId, ItemRarity rarity,
                                                bool isRaceBonus = true);

// --- Orders and mappings

/// The order of sigils and emblems. Lists of races have another one: GameFormula::GetIndexRace.
ERace GetRaceByIndex(int index);
int GetIndexByRace(ERace race);  // -1 for all others
/// The place in EquippedGears; -1 for what is no type.
int ConvertGearTypeToIndex(GearType gearType);
GearType ConvertIndexToGearType(int index);
/// What a race tower gives.
ItemConsumableType GetHeroCardTypeByTowerRace(TowerRace race, ItemRarity rarity);
constexpr int GetUserTierByRank(int rank) { return rank < 1 || rank > 21 ? 1 : 2 + (rank - 1) / 4; }
constexpr int GetCampaignStage(int chapter, int node) { return chapter * 100 + node; }

bool IsOnWeekend(DateTime date);
/// "$4.99" is 5; what is no price is 0.
int FindPriceInDollar(std::string_view price);
/// The digest of a text as 32 hexadecimal digits. It protects nothing.
std::string ConvertMD5(std::string_view text);

}  // namespace GameShareUtils
}  // namespace talvenor
