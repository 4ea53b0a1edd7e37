#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/values/DateTime.h"
#include "engine/values/Map.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRarity.h"
#include "model/items/ItemRewardType.h"
#include "model/shop/CurrencyType.h"

namespace talvenor {

enum class EClass : int16_t;
enum class ERace : int16_t;
enum class GearType : int;
enum class GrandSummonType : int;
enum class LeagueTournament : int;
enum class SummonHeroType : int;
class ClientDataPlayer;
class PFCurrency;
class PFInventory;
struct BattleHeroInfo;
struct ConfigHeroRecord;
struct EnumNames;
struct GiftPack;
struct ItemInstance;

/// What screens ask again and again: what an item is called, how a number or a time is written. Terms are
/// translated on the way.
namespace GameUtils {

// Items, by their ids.

ItemRewardType GetItemRewardTypeById(std::string_view itemId);
ItemConsumableType GetItemConsumableTypeById(std::string_view itemId);
/// The enumeration that an id belongs to: that of ItemConsumableType or of ItemRewardType, or null.
const EnumNames* DetermineItemType(std::string_view itemId);
bool IsItemIdChoiceChest(std::string_view itemId);
/// Chests with what so many hours of idling bring.
bool IsConsumableItemWithTime(ItemConsumableType itemType);

std::string GetNameItemConsumable(ItemConsumableType type);
std::string GetTimeItemConsumable(ItemConsumableType type);
std::string GetTimeItemConsumableWithNoName(ItemConsumableType type);
std::string GetTypeItemConsumable(ItemConsumableType type);
std::string GetDescriptionItemConsumable(ItemConsumableType type);
std::string GetNameHero(const ConfigHeroRecord& hero);
std::string GetNameItemReward(ItemRewardType type, std::string_view itemId);
std::string GetTypeItemReward(ItemRewardType type);
std::string GetDescriptionItemReward(ItemRewardType type, std::string_view itemId);
/// The store's id of a pack of gold, 1 to 3.
std::string GetGoldPackNameById(int id);

bool IsItemCurrency(std::string_view itemId);
/// Gold for anything that is no currency.
CurrencyType GetCurrencyType(std::string_view itemId);
/// The number of its picture in texts.
int GetCurrencyIndexInText(std::string_view currencyId);

std::string GetItemRarityColorCode(ItemRarity rarity);
std::string GetStringRarityByInt(int rarity);
/// In its colour.
std::string GetItemRarityText(ItemRarity rarity);
Color GetItemColorByRarity(ItemRarity rarity, float alpha = 1);
inline Color GetItemColorByRarity(int rarity, float alpha = 1) {
    return GetItemColorByRarity(static_cast<ItemRarity>(rarity), alpha);
}
ItemRarity GetSignatureRarityByLevel(int level);
/// Amounts and items of both, the first one's first; nothing else of them.
GiftPack MergeGiftPack(const GiftPack& pack1, const GiftPack& pack2);

// Numbers.

/// "150K", "12M"; nothing for 1 unless it shall be shown.
std::string MinimizeValue(int value, bool showNumberOne = true);
std::string MinimizeValue(uint64_t value, bool showNumberOne = true);
/// "2M" only where nothing is lost: "1500K", "1234".
std::string MinimizePrice(int value);
/// "5/10", what the player has in red when it doesn't reach; with `reverse` when it does.
std::string MakeOweAndRequireText(int former, int latter, bool reverse = false, bool showNumberOne = true);
std::string MakeCustomOwnRequireText(int former, int latter, std::string_view normalColor,
                                     std::string_view highlightColor, bool reverse = false);
/// "12-3" for stage 1203.
std::string GetStageName(int stage);
std::string RemoveIntergers(std::string_view input);

// Times.

/// A countdown as the player's language has it.
std::string GetStringTimeByTotalSeconds(int totalSeconds);
std::string GetStringTimeByTotalSeconds_Default(int totalSeconds);
std::string GetStringTimeByTotalSeconds_Chinese(int totalSeconds, bool showSecond = true);
/// How long ago something was.
std::string GetStringTimeByTotalSecondsForChat(int64_t totalSecond);
/// The same, but never more than so many days.
std::string GetRestrictedStringTimeByTotalSecond(int64_t totalSecond, int day);
std::string GetStringTimeSpan(int totalSeconds);
double ConvertDateTimeToTimestamp(DateTime value);

// Colours, languages.

/// White when the text is no colour.
Color GetColorByStringHex(std::string_view hex);
Color GetTextColorByPosibility(bool isPositive, float alpha = 1);
Color GetColorByLeague(LeagueTournament league);
bool IsUsingChinese();
bool IsUsingKorean();
bool IsUsingJapanese();
/// What ends the name of a picture with text in it.
std::string_view GetImageLocalizeLangCodeSurfix(std::string_view languageCode);

// The player's heroes and gears. Lists keep the order they had.

using Items = std::vector<std::shared_ptr<ItemInstance>>;
Items FilterGearsByType(const Items& gears, GearType gearType,
                        const std::shared_ptr<ItemInstance>& excludeGear = nullptr);
/// What at least one of the classes can wear.
Items FilterGearsByHeroClazz(const Items& gears, const std::vector<EClass>& heroClazz);
/// The strongest first; all heroes come as they are in the inventory.
Items GetHeroesByRace(const ClientDataPlayer& player, ERace race);
/// Those who wear something of a lower rarity in its place.
Items FindSuggestionHeroesWithGear(const ClientDataPlayer& player, std::string_view gearItemId);
/// Null for an empty team.
const ConfigHeroRecord* GetHeroStrongestInList(const Map<int, std::shared_ptr<BattleHeroInfo>>& list);
bool IsMaxAscend(const ItemInstance* hero);
/// Whether the player can pay for a summon; the currencies are by their codes.
bool IsValidResourceSummonHero(SummonHeroType summonType, const PFCurrency& currency,
                               const PFInventory& inventory);
bool IsValidResourceSummonHero(GrandSummonType summonType, const PFCurrency& currency,
                               const PFInventory& inventory);

}  // namespace GameUtils
}  // namespace talvenor
