#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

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
enum class SummonHeroType : int;
class ClientDataPlayer;
class PFCurrency;
class PFInventory;
struct BattleHeroInfo;
struct ConfigHeroRecord;
struct GiftPack;
struct ItemInstance;

/// What the game and its servers ask again and again about items and heroes. How screens write of them is
/// told by ui/GameUtilsTexts.h.
namespace GameUtils {

// Items, by their ids.

ItemRewardType GetItemRewardTypeById(std::string_view itemId);
ItemConsumableType GetItemConsumableTypeById(std::string_view itemId);
bool IsItemIdChoiceChest(std::string_view itemId);

bool IsItemCurrency(std::string_view itemId);
/// Gold for anything that is no currency.
CurrencyType GetCurrencyType(std::string_view itemId);
ItemRarity GetSignatureRarityByLevel(int level);
/// Amounts and items of both, the first one's first; nothing else of them.
GiftPack MergeGiftPack(const GiftPack& pack1, const GiftPack& pack2);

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
