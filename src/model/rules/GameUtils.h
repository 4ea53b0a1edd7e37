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

/// Facts about items and heroes. The texts that screens show for them are in ui/GameUtilsTexts.h.
namespace GameUtils {

// Items.

ItemRewardType GetItemRewardTypeById(std::string_view itemId);
ItemConsumableType GetItemConsumableTypeById(std::string_view itemId);
bool IsItemIdChoiceChest(std::string_view itemId);

bool IsItemCurrency(std::string_view itemId);
/// Returns the type from CurrencyInfo, or gold if the item is no currency.
CurrencyType GetCurrencyType(std::string_view itemId);
ItemRarity GetSignatureRarityByLevel(int level);
/// Returns the PrimitiveInts, Items and ItemInstances of both packs, and nothing else of them.
GiftPack MergeGiftPack(const GiftPack& pack1, const GiftPack& pack2);

// Heroes and gears.

using Items = std::vector<std::shared_ptr<ItemInstance>>;
Items FilterGearsByType(const Items& gears, GearType gearType,
                        const std::shared_ptr<ItemInstance>& excludeGear = nullptr);
/// Returns the gears that at least one of the classes can wear.
Items FilterGearsByHeroClazz(const Items& gears, const std::vector<EClass>& heroClazz);
/// Returns a race's heroes, the highest level first, then the highest tier. ERace::All leaves the order of
/// the inventory.
Items GetHeroesByRace(const ClientDataPlayer& player, ERace race);
/// Returns the heroes that could wear the gear and have one of a lower rarity in its slot.
Items FindSuggestionHeroesWithGear(const ClientDataPlayer& player, std::string_view gearItemId);
/// Returns the row of the strongest hero, or null for an empty team.
const ConfigHeroRecord* GetHeroStrongestInList(const Map<int, std::shared_ptr<BattleHeroInfo>>& list);
bool IsMaxAscend(const ItemInstance* hero);
/// These return whether the player can pay for a summon.
bool IsValidResourceSummonHero(SummonHeroType summonType, const PFCurrency& currency,
                               const PFInventory& inventory);
bool IsValidResourceSummonHero(GrandSummonType summonType, const PFCurrency& currency,
                               const PFInventory& inventory);

}  // namespace GameUtils
}  // namespace talvenor
