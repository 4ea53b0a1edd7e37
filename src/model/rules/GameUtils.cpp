#include "model/rules/GameUtils.h"

#include <algorithm>

#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSummonHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SummonTypes.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GearRules.h"
#include "model/items/GiftPack.h"
#include "model/rules/GameFormula.h"
#include "model/shop/CurrencyInfo.h"

namespace talvenor {
namespace {

bool Contains(const std::vector<EClass>& classes, EClass one) {
    return std::ranges::find(classes, one) != classes.end();
}

}  // namespace

ItemRewardType GameUtils::GetItemRewardTypeById(std::string_view itemId) {
    if (itemId.find("Gear_") != itemId.npos) return ItemRewardType::GEAR;
    if (itemId == "EnhanceTokenCommon") return ItemRewardType::ENHANCE_TOKEN;
    if (itemId == "EnhanceTokenEpic") return ItemRewardType::ENHANCE_TOKEN_EPIC;
    return ParseEnum<ItemRewardType>(itemId).value_or(CurrencyInfo::Of(itemId).reward);
}

ItemConsumableType GameUtils::GetItemConsumableTypeById(std::string_view itemId) {
    auto type = ParseEnum<ItemConsumableType>(itemId).value_or(ItemConsumableType::NONE);
    bool isChoice = type == ItemConsumableType::NONE && IsItemIdChoiceChest(itemId);
    return isChoice ? ItemConsumableType::ITEM_CHOICE_CHEST : type;
}

bool GameUtils::IsItemIdChoiceChest(std::string_view itemId) {
    return itemId.find("ChoiceChest") != itemId.npos || itemId.find("CHOICE_CHEST") != itemId.npos;
}

bool GameUtils::IsItemCurrency(std::string_view itemId) { return GameShareUtils::IsItemCurrency(itemId); }

CurrencyType GameUtils::GetCurrencyType(std::string_view itemId) { return CurrencyInfo::Of(itemId).type; }

ItemRarity GameUtils::GetSignatureRarityByLevel(int level) {
    return level < 10   ? ItemRarity::Epic
           : level < 20 ? ItemRarity::Legendary
           : level < 30 ? ItemRarity::Immortal
                        : ItemRarity::Ultimate;
}

GiftPack GameUtils::MergeGiftPack(const GiftPack& pack1, const GiftPack& pack2) {
    GiftPack merged;
    merged.PrimitiveInts = kEmpty;
    merged.Items = kEmpty;
    merged.ItemQuantities = kEmpty;
    merged.ItemInstances = kEmpty;
    for (const GiftPack* pack : {&pack1, &pack2}) {
        for (const auto& [key, amount] : pack->PrimitiveInts) merged.IncPrimitiveInt(key, amount);
        for (size_t i = 0; i < pack->Items.size(); ++i)
            merged.AddItem(pack->Items[i], pack->ItemQuantities[i]);
        for (const auto& item : pack->ItemInstances) merged.ItemInstances.push_back(item);
    }
    return merged;
}

Items GameUtils::FilterGearsByType(const Items& gears, GearType gearType, const ItemRef& excludeGear) {
    Items kept;
    for (const ItemRef& item : gears) {
        const ConfigGearRecord* gear = GearRules::RowOf(*item);
        if (gear && gear->GearType == gearType && item != excludeGear) kept.push_back(item);
    }
    return kept;
}

Items GameUtils::FilterGearsByHeroClazz(const Items& gears, const std::vector<EClass>& heroClazz) {
    Items kept;
    for (const ItemRef& item : gears) {
        const ConfigGearRecord* gear = GearRules::RowOf(*item);
        if (gear &&
            std::ranges::any_of(heroClazz, [&](EClass one) { return Contains(gear->HeroClazzes, one); }))
            kept.push_back(item);
    }
    return kept;
}

Items GameUtils::GetHeroesByRace(const ClientDataPlayer& player, ERace race) {
    Items heroes = player.Inventory.FindFromItemClass("Hero");
    if (race == ERace::All) return heroes;
    std::erase_if(heroes, [&](const ItemRef& item) {
        const ConfigHeroRecord* hero = HeroHelper::RowOf(*item);
        return !hero || hero->Race_() != race;
    });
    std::ranges::stable_sort(heroes, std::greater(), [&](const ItemRef& item) {
        return std::pair(player.GetLevelHero(*item), HeroHelper::TierOf(*item));
    });
    return heroes;
}

Items GameUtils::FindSuggestionHeroesWithGear(const ClientDataPlayer& player, std::string_view gearItemId) {
    const ConfigGearRecord* gear = GameConfigManager::configGear->GetGearByCatalogId(gearItemId);
    if (!gear) return {};
    const int slot = GameShareUtils::ConvertGearTypeToIndex(gear->GearType);
    Items heroes = player.Inventory.FindFromItemClass("Hero");
    std::erase_if(heroes, [&](const ItemRef& item) {
        const ConfigHeroRecord* hero = HeroHelper::RowOf(*item);
        const List<EClass> classes = hero ? hero->Classes() : List<EClass>();
        if (classes.empty() || !Contains(gear->HeroClazzes, classes.front())) return true;
        const auto worn = player.Data.KeyEquippedGear.GetEquippedGearsOfHero(item->ItemInstanceId);
        const ItemRef old = worn ? player.Inventory.FindFromInstanceId(worn->Get(slot)) : nullptr;
        const ConfigGearRecord* oldGear = old ? GearRules::RowOf(*old) : nullptr;
        return !oldGear || oldGear->rarity >= gear->rarity;
    });
    return heroes;
}

const ConfigHeroRecord* GameUtils::GetHeroStrongestInList(const HeroTeam& list) {
    const BattleHeroInfo* best = nullptr;
    int bestPower = 0;
    for (const auto& [slot, hero] : list) {
        const int power = GameFormula::GetHeroPowerRating(*hero);
        if (best && power <= bestPower) continue;
        best = hero.get();
        bestPower = power;
    }
    return best ? GameConfigManager::configHero->GetConfigRecordById(best->id) : nullptr;
}

bool GameUtils::IsMaxAscend(const ItemInstance* item) {
    const ConfigHeroRecord* hero = item ? HeroHelper::RowOf(*item) : nullptr;
    return hero && GameShareUtils::IsMaxAscend(HeroHelper::TierOf(*item), PFHero::GetDivision(*item));
}

bool GameUtils::IsValidResourceSummonHero(SummonHeroType summonType, const PFCurrency& currency,
                                          const PFInventory& inventory) {
    const ConfigSummonHeroRecord& price = ConfigSummonHero::Prices();
    switch (summonType) {
        case SummonHeroType::GEM:
        case SummonHeroType::SUMMON_DESIRE:
        case SummonHeroType::GEM_HEROES_OF_THE_DAY:
            return currency.Gem >= price.summonByGem;
        case SummonHeroType::GEM_PACK10:
        case SummonHeroType::GEM_HEROES_OF_THE_DAY_10:
            return currency.Gem >= price.summonPack10ByGem;
        case SummonHeroType::SUMMON_DESIRE_PACK_10:
            return currency.Gem >= price.summonPack10ByGemDesire;
        case SummonHeroType::FRIEND_POINT:
            return currency.FriendPoint >= price.summonByFriendPoint;
        case SummonHeroType::FRIEND_POINT_PACK10:
            return currency.FriendPoint >= price.summonPack10ByFriendPoint;
        case SummonHeroType::HERO_SCROLL:
        case SummonHeroType::SCROLL_HEROES_OF_THE_DAY:
            return inventory.CountOf("HERO_SCROLL_COMMON") >= 1;
        case SummonHeroType::HERO_SCROLL_PACK10:
        case SummonHeroType::SCROLL_HEROES_OF_THE_DAY_10:
            return inventory.CountOf("HERO_SCROLL_COMMON") >= 10;
        case SummonHeroType::HERO_SPECIAL_SCROLL:
            return inventory.CountOf("HERO_SCROLL_SPECIAL") >= 1;
        case SummonHeroType::HERO_SPECIAL_SCROLL_PACK10:
            return inventory.CountOf("HERO_SCROLL_SPECIAL") >= 10;
        default:
            return true;
    }
}

bool GameUtils::IsValidResourceSummonHero(GrandSummonType summonType, const PFCurrency& currency,
                                          const PFInventory& inventory) {
    switch (summonType) {
        case GrandSummonType::GEM:
            return currency.Gem >= ConfigGrandSummon::PriceSummonByGem;
        case GrandSummonType::GEM_PACK10:
            return currency.Gem >= ConfigGrandSummon::PriceSummonPack10ByGem;
        case GrandSummonType::GRAND_SCROLL:
            return inventory.CountOf("GRAND_SCROLL") >= 1;
        case GrandSummonType::GRAND_SCROLL_PACK10:
            return inventory.CountOf("GRAND_SCROLL") >= 10;
        default:
            return true;
    }
}

}  // namespace talvenor
