#pragma once

#include <memory>
#include <optional>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

enum class ItemRarity : int;
enum class TowerRace : int;
struct CustomItemReward;
struct ItemInstance;

/// An item with custom data, such as a gear that is made for a race.
struct MailBoxItemInstance {
    Text ItemId;
    Map<Text, Text> CustomData;
};

/// A bundle of rewards, whether claimed, bought, won in a battle or sent by mail.
struct GiftPack {
    Map<Text, int> PrimitiveInts;  // amounts by currency ("GO", "GE" ...) or counter ("exp", "vipExp" ...)
    List<Text> Items;              // their amounts are in ItemQuantities, at the same place
    List<int> ItemQuantities;
    List<std::shared_ptr<MailBoxItemInstance>> ItemInstances;
    Text Id;    // of the mail or gift box
    Text Name;  // title and text are texts or text keys
    Text Description;
    std::optional<DateTime> PurchaseDate;  // when it arrived
    std::optional<DateTime> Expiration;
    std::optional<DateTime> ClaimedAt;
    int source = 0;                // 1: account level-up, 2: VIP level-up
    int tag = 0;                   // the level before it
    Map<Text, float> ItemsBonus;   // marks keys of PrimitiveInts as a bonus; the numbers mean nothing
    List<Text> CurrenciesUnstack;  // shown one by one; their amounts are in the next list
    List<int> CurrenciesUnstackQuantity;
    Text heroTrialCustomData;  // "level_tier_division"

    /// Adds to the amount under a key, whatever the sign.
    void IncPrimitiveInt(std::string_view key, int amount);
    /// Adds to the item's entry, or makes one.
    void AddItem(std::string_view itemId, int quantity);
    /// Adds items and currencies by their ids, but ignores friend points ("FP").
    void AddItems(const Map<Text, int>& items);
    void AddItemInstance(const ItemInstance& item);
    /// Removes one piece for each id in the list, and merges entries of the same item.
    void RemoveItems(const List<Text>& itemIds);
    /// Adds the other pack's PrimitiveInts, Items and ItemInstances, and nothing else of it.
    void AddGiftPack(const GiftPack& other);
    /// Adds cards that summon a hero of the tower's race. Does nothing if there are no such cards.
    void AddHeroCardByTowerRace(TowerRace race, ItemRarity rarity, int quantity);
    void AddCustomReward(const CustomItemReward& reward);
    void AddCustomRewards(const List<CustomItemReward>& rewards);
    /// Adds a separate entry, also when there is already one of that currency.
    void AddCurrencyUnstack(std::string_view code, int quantity);

    // These ignore amounts that are not above 0.
    void IncGold(int amount) { IncPositive("GO", amount); }
    void IncGem(int amount) { IncPositive("GE", amount); }
    void IncAccountExp(int amount) { IncPositive("exp", amount); }
    void IncHeroExp(int amount) { IncPositive("HX", amount); }
    void IncHeroEssence(int amount) { IncPositive("HE", amount); }
    void IncHeroCoin(int amount) { IncPositive("HC", amount); }
    void IncVipExp(int amount) { IncPositive("vipExp", amount); }
    void IncGladiatorCoin(int amount) { IncPositive("GC", amount); }
    void IncChallengerCoin(int amount) { IncPositive("CC", amount); }
    void IncBlessingEssence(int amount) { IncPositive("BE", amount); }
    void IncClanCoin(int amount) { IncPositive("GP", amount); }
    /// Adds a currency by its code. Ignores friend points ("FP") and codes that are no currency.
    void IncCurrency(std::string_view code, int quantity);

    int GetPrimitiveInt(std::string_view key) const { return PrimitiveInts.Get(key); }
    /// Returns the number of entries. Those of CurrenciesUnstack count twice.
    int Count() const;
    bool IsEmpty() const { return Count() == 0; }
    void ShowDebug() const;

private:
    void IncPositive(std::string_view key, int amount) {
        if (amount > 0) IncPrimitiveInt(key, amount);
    }
};

}  // namespace talvenor
