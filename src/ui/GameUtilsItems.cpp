// What items, rewards and rarities are called.

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/items/Consumables.h"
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

std::string TranslateMember(std::string_view name, std::string_view ending = "") {
    return Translate("UI_" + std::string(name) + std::string(ending));
}

}  // namespace

bool GameUtils::IsConsumableItemWithTime(ItemConsumableType itemType) {
    const std::string_view currency = CurrencyOf(itemType);
    return !currency.empty() && currency != "GE";
}

std::string GameUtils::GetNameItemConsumable(ItemConsumableType type) {
    if (!IsConsumableItemWithTime(type)) return TranslateMember(ToString(type));
    const std::string_view currency = CurrencyOf(type);
    return Translate(currency == "GO"   ? "UI_GOLD_HOURS"
                     : currency == "HX" ? "UI_EXP_HOURS"
                                        : "UI_ESSENSE_HOURS",
                     NumberOf(type));
}
std::string GameUtils::GetTimeItemConsumable(ItemConsumableType type) {
    return IsConsumableItemWithTime(type) ? GetTimeItemConsumableWithNoName(type)
                                          : TranslateMember(ToString(type));
}
std::string GameUtils::GetTimeItemConsumableWithNoName(ItemConsumableType type) {
    return IsConsumableItemWithTime(type) ? Translate("UI_TIME_H", NumberOf(type)) : "";
}
std::string GameUtils::GetTypeItemConsumable(ItemConsumableType type) {
    return Translate(IsSoulstone(type) ? "UI_SOULSTONE" : "UI_CONSUMABLE");
}
std::string GameUtils::GetDescriptionItemConsumable(ItemConsumableType type) {
    std::string name(ToString(type));
    return TranslateMember(CurrencyOf(type) == "HE" ? ReplaceAll(name, "HERO_", "") : name, "_DESC");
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

std::string GameUtils::GetTypeItemReward(ItemRewardType type, std::string_view itemId) {
    using enum ItemRewardType;
    if (itemId.starts_with("heroSkin_")) return Translate("UI_HERO_SKIN");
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
    return text.find("_DESC") == text.npos ? text : Translate("UI_" + term);  // Translate returned the key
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
