// What items, rewards and rarities are called.

#include <algorithm>

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/items/Soulstones.h"
#include "model/rules/GameFormula.h"
#include "model/shop/CurrencyInfo.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {
namespace {

struct Rarity {
    std::string_view color, name, term;
};
constexpr Rarity kRarities[] = {
    {"#eeeeee", "common", "UI_RARITY_COMMON"}, {"#80b6ff", "rare", "UI_RARITY_RARE"},
    {"#f09eff", "epic", "UI_RARITY_EPIC"},     {"#ffbb6a", "legendary", "UI_LEGENDARY"},
    {"#fe5a5a", "immortal", "UI_IMMORTAL"},    {"#ffe970", "ultimate", "UI_ULTIMATE"}};

bool IsRarity(ItemRarity rarity) { return static_cast<size_t>(rarity) < std::size(kRarities); }
const Rarity& RarityOf(ItemRarity rarity) {
    return kRarities[IsRarity(rarity) ? static_cast<size_t>(rarity) : 0];
}

bool IsBetween(ItemConsumableType type, ItemConsumableType first, ItemConsumableType last) {
    return type >= first && type <= last;
}
bool IsGoldChest(ItemConsumableType type) {
    return IsBetween(type, ItemConsumableType::GOLD_2_HOURS, ItemConsumableType::GOLD_24_HOURS);
}
bool IsExpChest(ItemConsumableType type) {
    return IsBetween(type, ItemConsumableType::HERO_EXP_2_HOURS, ItemConsumableType::HERO_EXP_24_HOURS);
}
bool IsEssenceChest(ItemConsumableType type) {
    return IsBetween(type, ItemConsumableType::HERO_ESSENCE_2_HOURS,
                     ItemConsumableType::HERO_ESSENCE_24_HOURS);
}

/// "GOLD_24_HOURS" has 24.
int HoursOf(ItemConsumableType type) {
    std::string name(ToString(type));
    for (std::string_view part : {"_GEM", "_HOURS", "CHEST_", "GOLD_", "HERO_ESSENCE_", "HERO_EXP_"})
        name = ReplaceAll(name, part, "");
    return Parse<int>(name).value_or(0);
}

std::string TranslateMember(std::string_view name, std::string_view ending = "") {
    return Translate("UI_" + std::string(name) + std::string(ending));
}

}  // namespace

bool GameUtils::IsConsumableItemWithTime(ItemConsumableType itemType) {
    return IsGoldChest(itemType) || IsExpChest(itemType) || IsEssenceChest(itemType);
}

std::string GameUtils::GetNameItemConsumable(ItemConsumableType type) {
    if (IsGoldChest(type)) return Translate("UI_GOLD_HOURS", HoursOf(type));
    if (IsExpChest(type)) return Translate("UI_EXP_HOURS", HoursOf(type));
    if (IsEssenceChest(type)) return Translate("UI_ESSENSE_HOURS", HoursOf(type));
    return TranslateMember(ToString(type));
}
std::string GameUtils::GetTimeItemConsumable(ItemConsumableType type) {
    return IsConsumableItemWithTime(type) ? GetTimeItemConsumableWithNoName(type)
                                          : TranslateMember(ToString(type));
}
std::string GameUtils::GetTimeItemConsumableWithNoName(ItemConsumableType type) {
    return IsConsumableItemWithTime(type) ? Translate("UI_TIME_H", HoursOf(type)) : "";
}
std::string GameUtils::GetTypeItemConsumable(ItemConsumableType type) {
    return Translate(IsSoulstone(type) ? "UI_SOULSTONE" : "UI_CONSUMABLE");
}
std::string GameUtils::GetDescriptionItemConsumable(ItemConsumableType type) {
    std::string name(ToString(type));
    return TranslateMember(IsEssenceChest(type) ? ReplaceAll(name, "HERO_", "") : name, "_DESC");
}

std::string GameUtils::GetNameHero(const ConfigHeroRecord& hero) {
    return Translate("ChessName/UI_HERO_" + ToUpper(hero.name));
}
std::string GameUtils::GetNameItemReward(ItemRewardType type, std::string_view itemId) {
    if (type == ItemRewardType::GEAR && GameConfigManager::configGear->GetGearByCatalogId(itemId))
        return Translate("Gear/" + ToUpper(itemId) + "_NAME");
    if (type == ItemRewardType::HERO)
        if (const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(itemId))
            return GetNameHero(*hero);
    if (const ConfigHeroSkinRecord* skin = GameConfigManager::configHeroSkin->GetConfigByItemId(itemId))
        return Translate("UI_SKIN_" + ToUpper(skin->name));
    return TranslateMember(ToString(type));
}

std::string GameUtils::GetTypeItemReward(ItemRewardType type) {
    using enum ItemRewardType;
    const auto within = [type](ItemRewardType first, ItemRewardType last) {
        return type >= first && type <= last;
    };
    if (type == GEAR) return Translate("UI_GEAR");
    if (type == HERO) return Translate("UI_HERO_SHARD");
    if (within(RARE_SOULSTONE, LEGENDARY_SOULSTONE)) return Translate("UI_SOULSTONE");
    if (within(ZEUS_AEGIS, ZEUS_CHALICE)) return Translate("UI_ARTIFACT");
    return Translate(within(HERO_EXP, HERO_ESSENCE) ? "UI_EXPERIENCE" : "UI_CONSUMABLE");
}

std::string GameUtils::GetDescriptionItemReward(ItemRewardType type, std::string_view itemId) {
    if (type == ItemRewardType::HERO)
        if (const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(itemId))
            return Translate("HERO_SHARD_DESC",
                             GameFormula::GetConvertShardByItemRarity(hero->GetHeroRarity()));
    if (type == ItemRewardType::GEAR && GameConfigManager::configGear->GetGearByCatalogId(itemId))
        return Translate("Gear/" + ToUpper(itemId) + "_DESC");
    if (!itemId.empty())
        return Translate((itemId.starts_with("heroSkin_") ? ToUpper(itemId) : std::string(itemId)) + "_DESC");
    std::string term = std::string(ToString(type)) + "_DESC", text = Translate(term);
    return text.find("_DESC") == text.npos ? text : Translate("UI_" + term);  // nobody translated it
}

int GameUtils::GetCurrencyIndexInText(std::string_view currencyId) {
    return CurrencyInfo::Of(currencyId).picture;
}

std::string GameUtils::GetItemRarityColorCode(ItemRarity rarity) {
    return std::string(RarityOf(rarity).color);
}
std::string GameUtils::GetStringRarityByInt(int rarity) {
    return std::string(RarityOf(static_cast<ItemRarity>(rarity)).name);
}
std::string GameUtils::GetItemRarityText(ItemRarity rarity) {
    return Format("<color={0}>{1}</color>", RarityOf(rarity).color, Translate(RarityOf(rarity).term));
}
Color GameUtils::GetItemColorByRarity(ItemRarity rarity, float alpha) {
    Color color = IsRarity(rarity) ? GetColorByStringHex(RarityOf(rarity).color) : Color();
    color.a = alpha;
    return color;
}

}  // namespace talvenor
