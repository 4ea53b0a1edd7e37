#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/ItemInstance.h"
#include "model/items/ItemRarity.h"

/// More functions for these namespaces, which the game itself doesn't need.
namespace talvenor {

enum class ChestType : int;
enum class ERace : int16_t;
enum class GearType : int;
struct BaseAttribute;
struct ConfigHeroRecord;
struct CustomItemReward;
struct EnumNames;
struct GiftPack;
struct HeroConfigInfo;

namespace GameUtils {

/// Returns the enumeration that an id belongs to, ItemConsumableType or ItemRewardType, or else null.
const EnumNames* DetermineItemType(std::string_view itemId);
/// Returns the store's id of a pack of gold. `id` is 1 to 3.
std::string GetGoldPackNameById(int id);
std::string RemoveIntergers(std::string_view input);
bool IsUsingKorean();
bool IsUsingJapanese();

}  // namespace GameUtils

namespace GameShareUtils {

GearType ConvertIndexToGearType(int index);
/// Returns a price such as "$4.99" in dollars, rounded up, or 0 if it can't be read.
int FindPriceInDollar(std::string_view price);
ChestType GetChestTypeByItemRarity(ItemRarity rarity);
int GetIndexByRace(ERace race);  // -1 if it has none
/// Returns "Hero" for a hero, and for any other item its own id.
std::string GetItemClassById(std::string_view itemId);
std::string_view GetRarityName(int rarity);
bool IsOnWeekend(DateTime date);
void SetGiftPackRewards(const List<std::shared_ptr<CustomItemReward>>& items, GiftPack& gift);
BattleHeroInfo GetHeroInfoFromPowerRating(int id, int idx, int power);
List<std::shared_ptr<BattleHeroInfo>> HeroFromConfigToList(
    const Map<int, std::shared_ptr<HeroConfigInfo>>& heroes);
constexpr int GetUserTierByRank(int rank) { return rank < 1 || rank > 21 ? 1 : 2 + (rank - 1) / 4; }
constexpr int GetCampaignStage(int chapter, int node) { return chapter * 100 + node; }
/// Returns the MD5 digest of a text as 32 hexadecimal digits. It isn't safe for passwords or signatures.
std::string ConvertMD5(std::string_view text);

}  // namespace GameShareUtils

namespace GameFormula {

int GetGearPowerRating(const BaseAttribute& attr);
int GetDivisionFromTierDivValue(int value);
/// Combines a tier and a division in one number.
int GetTierDivisionValue(int tier, int division);
DateTime GetNextTimeResetHeroGrandSummon();

}  // namespace GameFormula

namespace HeroHelper {

bool IsContainsGearType(const Items& gears, GearType gearType);
/// Returns the first level at which the hero alone is that strong, or 1 if there is none.
int TryEstimateHeroLevel(const ConfigHeroRecord& hero, int power, int tier, int division);

}  // namespace HeroHelper

}  // namespace talvenor
