/*
 * Collects rewards into one pack and keeps its parallel lists in step. Currencies and counters end
 * up in PrimitiveInts through IncPrimitiveInt, and other ids in Items and ItemQuantities through
 * AddItem, which merges repeated ids. The methods that take mixed rewards ask
 * GameShareUtils::IsItemCurrency which way an id goes. Code that walks Items also indexes
 * ItemQuantities, so both must have the same length, and a step run after reading restores that.
 */
#include "model/items/GiftPack.h"

#include <algorithm>
#include <utility>

#include "engine/describe/AfterReading.h"
#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "model/data/ItemInstance.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GameShareUtils.h"
#include "model/items/ItemConsumableType.h"
#include "model/net/Debugger.h"

namespace talvenor {

DESCRIBE(MailBoxItemInstance, Member<&Self::ItemId>(0, "0"), Member<&Self::CustomData>(1, "1"));
DESCRIBE(GiftPack,
         Member<&Self::PrimitiveInts>(0),
         Member<&Self::Items>(1),
         Member<&Self::ItemQuantities>(2),
         Member<&Self::ItemInstances>(3),
         Member<&Self::Id>(4),
         Member<&Self::Name>(5),
         Member<&Self::Description>(6),
         Member<&Self::PurchaseDate>(7),
         Member<&Self::Expiration>(8),
         Member<&Self::ClaimedAt>(9),
         Member<&Self::source>(10),
         Member<&Self::tag>(11),
         Member<&Self::ItemsBonus>(12),
         Member<&Self::CurrenciesUnstack>(13),
         Member<&Self::CurrenciesUnstackQuantity>(14),
         Member<&Self::heroTrialCustomData>(15));

/// Drops names without an amount, and amounts without a name.
static const AfterReading pairs(typeid(GiftPack), [](void* read) {
    // Cuts both lists to the shorter length: 3 names with 2 amounts lose the third name.
    // RemoveItems and AddGiftPack count by names alone and would otherwise read past the amounts.
    const auto cut = [](auto& names, auto& amounts) {
        const size_t both = std::min(names.size(), amounts.size());
        names.resize(both);
        amounts.resize(both);
    };
    auto& pack = *static_cast<GiftPack*>(read);
    cut(pack.Items, pack.ItemQuantities);
    cut(pack.CurrenciesUnstack, pack.CurrenciesUnstackQuantity);
});

void GiftPack::IncPrimitiveInt(std::string_view key, int amount) {
    int& total = PrimitiveInts[Text(key)];
    // A plain + could overflow int, which is undefined behaviour for large totals.
    total = SaturatedSum(total, amount);
}

void GiftPack::AddItem(std::string_view itemId, int quantity) {
    // A new entry is made even for an amount of 0 or less; RemoveItems is what drops such entries.
    if (int place = Items.IndexOf(Text(itemId)); place >= 0) {
        ItemQuantities[place] = SaturatedSum(ItemQuantities[place], quantity);
    } else {
        Items.push_back(Text(itemId));
        ItemQuantities.push_back(quantity);
    }
}

// Currencies go through IncCurrency, which skips amounts that are not above 0, while AddItem takes
// any amount.
void GiftPack::AddItems(const Map<Text, int>& items) {
    for (const auto& [id, quantity] : items)
        if (GameShareUtils::IsItemCurrency(id))
            IncCurrency(id, quantity);
        else
            AddItem(id, quantity);
}

void GiftPack::AddItemInstance(const ItemInstance& item) {
    ItemInstances.push_back(
        std::make_shared<MailBoxItemInstance>(MailBoxItemInstance{item.ItemId, item.CustomData}));
}

void GiftPack::RemoveItems(const List<Text>& itemIds) {
    // Adding everything again merges entries of one id. Without it, removing A twice from two
    // entries of 1 would take the first to -1 and leave the second at 1. Merged, the entry goes
    // from 2 to 0 and is dropped.
    const List<Text> ids = std::exchange(Items, kEmpty);
    const List<int> quantities = std::exchange(ItemQuantities, kEmpty);
    for (int i = 0; i < ids.Count(); ++i) AddItem(ids[i], quantities[i]);
    for (const Text& id : itemIds)
        if (const int place = Items.IndexOf(id); place >= 0) --ItemQuantities[place];
    // Runs backwards, since erasing shifts the later entries down. It also drops entries that had
    // no positive amount before the call.
    for (int i = Items.Count() - 1; i >= 0; --i) {
        if (ItemQuantities[i] > 0) continue;
        Items.erase(Items.begin() + i);
        ItemQuantities.erase(ItemQuantities.begin() + i);
    }
}

// The item instances are copied, so later changes to one pack's instances don't show in the other.
// Amounts are added whatever their sign.
void GiftPack::AddGiftPack(const GiftPack& other) {
    for (const auto& [key, amount] : other.PrimitiveInts) IncPrimitiveInt(key, amount);
    for (int i = 0; i < other.Items.Count(); ++i) AddItem(other.Items[i], other.ItemQuantities[i]);
    for (const auto& item : other.ItemInstances)
        ItemInstances.push_back(std::make_shared<MailBoxItemInstance>(*item));
}

void GiftPack::AddHeroCardByTowerRace(TowerRace race, ItemRarity rarity, int quantity) {
    const ItemConsumableType card = GameShareUtils::GetHeroCardTypeByTowerRace(race, rarity);
    if (card != ItemConsumableType::NONE) AddItem(ToString(card), quantity);
}

void GiftPack::AddCustomReward(const CustomItemReward& reward) {
    const Text& id = reward.itemId;
    if (GameShareUtils::IsItemCurrency(id)) return IncCurrency(id, reward.quantity);
    // These two reward ids differ from the item ids that the pack stores; other ids pass
    // unchanged.
    AddItem(id == "ENHANCE_TOKEN"        ? "EnhanceTokenCommon"
            : id == "ENHANCE_TOKEN_EPIC" ? "EnhanceTokenEpic"
                                         : std::string_view(id),
            reward.quantity);
}
void GiftPack::AddCustomRewards(const List<CustomItemReward>& rewards) {
    for (const CustomItemReward& reward : rewards) AddCustomReward(reward);
}

int GiftPack::Count() const {
    return PrimitiveInts.Count() + Items.Count() + ItemInstances.Count() + CurrenciesUnstack.Count() +
           CurrenciesUnstackQuantity.Count();
}

void GiftPack::ShowDebug() const {
    Debugger::Write(PrimitiveInts, "GiftPack-Primitive");
    Debugger::Write(Items, "GiftPack-ItemIds");
    Debugger::Write(ItemQuantities, "GiftPack-ItemQuantities");
    List<Text> instances = kEmpty;
    for (const auto& item : ItemInstances) instances.push_back(item->ItemId);
    Debugger::Write(instances, "GiftPack-ItemInstances");
}

void GiftPack::AddCurrencyUnstack(std::string_view code, int quantity) {
    CurrenciesUnstack.push_back(Text(code));
    CurrenciesUnstackQuantity.push_back(quantity);
}

void GiftPack::IncCurrency(std::string_view code, int quantity) {
    // The check for a currency keeps unknown codes from becoming new keys in PrimitiveInts.
    if (GameShareUtils::IsItemCurrency(code) && code != "FP") IncPositive(code, quantity);
}

}  // namespace talvenor
