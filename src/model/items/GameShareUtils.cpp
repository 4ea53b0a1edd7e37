#include "model/items/GameShareUtils.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigGear.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "model/items/CatalogItem.h"
#include "model/items/ChestType.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GearType.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemConsumableType.h"
#include "model/modes/TowerRace.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/shop/CurrencyInfo.h"
#include "model/social/PrivateMail.h"

namespace talvenor {
namespace {

constexpr std::array kRaces = {ERace::Beast,  ERace::Elf,   ERace::Goblin, ERace::Human,
                               ERace::Undead, ERace::Demon, ERace::God,    ERace::Naga};

bool Holds(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

/// Adds what a catalog item grants in its custom data.
void AddCustomData(const Text& customData, GiftPack& gift) {
    const auto data = playfab::Json::parse(std::string(customData), nullptr, false);
    if (!data.is_object()) return;
    for (const auto& [key, value] : data.items()) {
        const int amount = value.is_string() ? Parse<int>(value.get<std::string>()).value_or(0) : 0;
        if (key == "GLORIUS_POINT" || key == "item_crown")
            gift.IncPrimitiveInt(key, amount);
        else if (key == "exp")
            gift.IncAccountExp(amount);
        else if (key == "vipExp")
            gift.IncVipExp(amount);
        else if (key != "expiredAt" && key != "quantity" && key != "activeAt" && key != "code")
            LogWarning("Claim Catalog GiftBox: not implement custom data {}", key);
    }
}

}  // namespace

bool GameShareUtils::IsItemCurrency(std::string_view itemId) {
    return !CurrencyInfo::Of(itemId).code.empty();
}
int GameShareUtils::GetGearRarityById(int gearId) {
    const int rarity = gearId % 10000 / 1000;
    return rarity >= 1 && rarity <= 5 ? rarity : 0;
}

ERace GameShareUtils::GearRaceChoiceChest(std::string_view itemId) {
    if (!Holds(itemId, "GearChoiceChest")) return ERace::None;
    const auto race = std::ranges::find_if(
        kRaces, [&](ERace one) { return Holds(itemId, '_' + std::string(ToString(one))); });
    return race == kRaces.end() ? ERace::None : *race;
}

std::string GameShareUtils::GetEnhanceStoneIdByConfigGear(const ConfigGearRecord& gear, int tier) {
    std::string id = tier == 2 ? "ENHANCE_STONE_T2" : "ENHANCE_STONE_T1";
    for (EClass one : gear.HeroClazzes)
        for (EClass known : {EClass::Assassin, EClass::Ranger, EClass::Knight, EClass::Mage, EClass::Warlock,
                             EClass::Warrior})
            if (one == known) id += {'_', ToString(one)[0]};
    return id;
}

void GameShareUtils::ConvertCatalogContainerToGiftPack(const CatalogItem* catalogItem, GiftPack& gift) {
    if (!catalogItem) return;
    gift.Description = catalogItem->Description;
    if (!catalogItem->Container) return;
    for (const auto& [code, amount] : catalogItem->Container->VirtualCurrencyContents)
        gift.IncPrimitiveInt(code, amount);
    for (const auto& [id, count] : GroupListItemId(catalogItem->Container->ItemContents))
        gift.AddItem(id, count);
    if (!catalogItem->CustomData.empty()) AddCustomData(catalogItem->CustomData, gift);
}

GiftPack GameShareUtils::ConvertItemInstanceToGiftPack(const ItemInstance& item,
                                                       const CatalogItem* catalogItem) {
    GiftPack gift;
    gift.Id = item.ItemInstanceId;
    gift.Name = item.DisplayName;
    gift.PurchaseDate = item.PurchaseDate.value_or(UtcTime::Now());
    gift.Expiration = item.Expiration.value_or(UtcTime::Now().AddDays(kDaysInMailbox));
    ConvertCatalogContainerToGiftPack(catalogItem, gift);
    return gift;
}

std::shared_ptr<GiftPack> GameShareUtils::ConvertCustomItemToGiftPack(
    const List<std::shared_ptr<CustomItemReward>>& items) {
    if (items.empty()) return nullptr;
    auto gift = std::make_shared<GiftPack>();
    for (const auto& item : items) {
        if (item->itemId == "vipExp")
            gift->IncVipExp(item->quantity);
        else if (item->itemId == "GLORIUS_POINT")
            gift->IncPrimitiveInt(item->itemId, item->quantity);
        else if (IsItemCurrency(item->itemId))
            gift->IncCurrency(item->itemId, item->quantity);
        else
            gift->AddItem(item->itemId, item->quantity);
    }
    return gift;
}

void GameShareUtils::SetGiftPackReward(const CustomItemReward& item, GiftPack& gift) {
    // Tokens have other names in the catalog.
    const std::string_view id = item.itemId == "ENHANCE_TOKEN"        ? "EnhanceTokenCommon"
                                : item.itemId == "ENHANCE_TOKEN_EPIC" ? "EnhanceTokenEpic"
                                                                      : std::string_view(item.itemId);
    if (IsItemCurrency(id))
        gift.IncCurrency(id, item.quantity);
    else
        gift.AddItem(id, item.quantity);
}

Map<Text, int> GameShareUtils::GroupListItemId(const List<Text>& itemIds) {
    Map<Text, int> counts = kEmpty;
    for (const Text& id : itemIds) ++counts[id];
    return counts;
}

ERace GameShareUtils::GetRaceByIndex(int index) {
    return index >= 0 && index < static_cast<int>(kRaces.size()) ? kRaces[index] : ERace::None;
}

int GameShareUtils::ConvertGearTypeToIndex(GearType gearType) {
    if (gearType >= GearType::Weapon && gearType <= GearType::Artifact) return static_cast<int>(gearType);
    LogError("CAN NOT CONVERT gearType {} TO INDEX", static_cast<int>(gearType));
    return -1;
}

ItemConsumableType GameShareUtils::GetHeroCardTypeByTowerRace(TowerRace race, ItemRarity rarity) {
    const std::string name = ToUpper(ToString(rarity)) + '_' + ToUpper(ToString(race)) + "_CARD";
    return ParseEnum<ItemConsumableType>(name).value_or(ItemConsumableType::NONE);
}

}  // namespace talvenor
