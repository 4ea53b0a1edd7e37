#include "items/ItemDetail.h"

#include <algorithm>
#include <cctype>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "data/PFCatalog.h"
#include "engine/core/Log.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/rules/GameUtils.h"
#include "model/shop/CurrencyInfo.h"

namespace talvenor {
namespace {

/// The source of a detail: a bundle, a map of amounts, or a single item. It matters for a few kinds of items.
enum DetailSource { kBundle = 1, kAmounts = 2, kSingle = 4 };
constexpr int kNobody = 0, kAll = kBundle | kAmounts | kSingle;

struct CurrencyLook {
    std::string_view code, sprite = {};
    int flyingSources = kAll;  // sources from which it flies to the currency bar
    int bonusSources = kAll;   // sources that may mark it as a bonus
    int validSources = kAll;
};
constexpr CurrencyLook kCurrencies[] = {
    {.code = "GLORIUS_POINT", .sprite = "img_glorious_frame", .bonusSources = kAmounts},
    {.code = "BE", .bonusSources = kBundle | kAmounts},
    {.code = "AccumulatedFamePoint",
     .sprite = "icon_fame_point_frame",
     .bonusSources = kNobody,
     .validSources = kBundle | kSingle},
    {.code = "CurrentFamePoint",
     .sprite = "icon_fame_point_frame",
     .bonusSources = kNobody,
     .validSources = kBundle | kSingle},
    {.code = "GE", .sprite = "img_gem_reward"},
    {.code = "GC", .sprite = "img_gladiator_coin_frame"},
    {.code = "GO", .sprite = "img_gold_reward"},
    {.code = "GP", .sprite = "img_clan_coin_frame"},
    {.code = "exp", .sprite = "img_exp_frame", .bonusSources = kNobody, .validSources = kBundle | kSingle},
    {.code = "CC", .sprite = "img_challenger_coin_frame"},
    {.code = "HX", .sprite = "img_hero_exp_frame", .flyingSources = kSingle},
    {.code = "HE", .sprite = "img_hero_essence_frame", .flyingSources = kBundle | kSingle},
    {.code = "HC", .sprite = "img_hero_coin_frame"},
    {.code = "WEEKLY_AP", .sprite = "img_quest_point_frame", .bonusSources = kNobody},
    {.code = "DAILY_AP", .sprite = "img_quest_point_frame", .bonusSources = kAmounts},
    {.code = "HEROIC_POINT", .sprite = "img_heroic_frame", .bonusSources = kAmounts},
    {.code = "CRUSADE_POINT", .sprite = "img_crusade_frame", .bonusSources = kAmounts},
    {.code = "vipExp",
     .sprite = "item_vip_point_frame",
     .bonusSources = kNobody,
     .validSources = kBundle | kSingle},
};

const CurrencyLook* LookOf(std::string_view code, DetailSource source) {
    for (const CurrencyLook& look : kCurrencies)
        if (look.code == code && (look.validSources & source) != 0) return &look;
    return nullptr;
}

ItemDetailRef Currency(const CurrencyLook& look, std::string_view code, int quantity, DetailSource source,
                       bool isBonus) {
    auto detail = std::make_shared<ItemDetail>();
    detail->sprite = look.sprite.empty() ? SpriteResource::GetIconCurrency(CurrencyType::BLESSING_ESSENCE)
                                         : SpriteResource::GetSprite(look.sprite);
    detail->num = quantity;
    detail->currencyType = code;
    detail->itemRewardType = CurrencyInfo::Of(look.code).reward;
    detail->isFlyingCurrency = (look.flyingSources & source) != 0;
    detail->isBonus = isBonus && (look.bonusSources & source) != 0;
    return detail;
}

ItemDetailRef Detail(PictureRef sprite, int num, std::string_view itemID = {}) {
    auto detail = std::make_shared<ItemDetail>();
    detail->sprite = std::move(sprite);
    detail->num = num;
    if (!itemID.empty()) detail->itemID = itemID;
    return detail;
}
ItemDetailRef Detail(ItemRewardType type, PictureRef sprite, int num, std::string_view itemID = {}) {
    ItemDetailRef detail = Detail(std::move(sprite), num, itemID);
    detail->itemRewardType = type;
    return detail;
}
ItemDetailRef Detail(ItemConsumableType type, int num, std::string_view itemID = {}) {
    ItemDetailRef detail = Detail(SpriteResource::GetItemConsumable(type), num, itemID);
    detail->itemConsumableType = type;
    return detail;
}

/// Reads the name of a race in any case, such as "HUMAN".
ERace RaceOf(std::string_view name) {
    std::string race = ToLower(name);
    if (!race.empty()) race[0] = static_cast<char>(std::toupper(race[0]));
    return ParseEnum<ERace>(race).value_or(ERace::None);
}

ItemDetailRef Hero(const ConfigHeroRecord& hero, std::string_view id, int quantity, DetailSource source,
                   const ItemRarity* rarity) {
    const bool isAmount = source == kAmounts;
    ItemDetailRef detail =
        Detail(SpriteResource::GetSprite(isAmount ? id.substr(5) : std::string_view(hero.name)), quantity,
               isAmount ? std::string_view() : id);
    detail->isHeroItem = true;
    detail->configHero = &hero;
    detail->itemRarity = rarity ? *rarity : hero.GetHeroRarity();
    return detail;
}

ItemDetailRef Shard(const ConfigHeroRecord& hero, int quantity, DetailSource source) {
    ItemDetailRef detail = Detail(SpriteResource::GetSprite(hero.name), quantity, hero.catalogId);
    detail->spriteType = SpriteResource::GetSprite("icon_shard_heroes");
    detail->itemRewardType = ItemRewardType::HERO;
    detail->itemRarity = hero.GetHeroRarity();
    const Items owned = Me().Inventory.FindFromItemId(hero.catalogId);
    detail->isElderTreeExp = source != kSingle && !owned.empty() && GameUtils::IsMaxAscend(owned[0].get());
    detail->isShardItem = !detail->isElderTreeExp;
    return detail;
}

/// Makes the details of frames, avatars and skins. Sets `isKnown` if the caller should stop the search, even
/// without a result.
ItemDetailRef MakeCosmeticDetail(std::string_view id, DetailSource source, bool& isKnown) {
    ItemDetailRef detail;
    isKnown = source != kSingle;
    if (id.starts_with("FRAME_")) {
        if (const auto* frame = GameConfigManager::configAvatarFrame->GetConfigByItemId(id)) {
            detail = Detail(SpriteResource::GetAvatarFrame(frame->icon), 0, id);
            detail->isFrame = true;
        }
    } else if (id.starts_with("avatar_")) {
        if (const auto* avatar = GameConfigManager::ConfigAvatarNew->GetConfigByItemId(id))
            detail = Detail(source == kAmounts ? SpriteResource::GetAvatarFrame(avatar->icon)
                                               : SpriteResource::GetSprite(avatar->icon),
                            1, id);
    } else if (id.starts_with("heroSkin_")) {
        if (const auto* skin = GameConfigManager::configHeroSkin->GetConfigByItemId(id))
            detail = Detail(SpriteResource::GetSprite(skin->AvatarFrame()), 0, id);
    } else {
        isKnown = false;
    }
    return detail;
}

ItemDetailRef Item(std::string_view id, int quantity, DetailSource source, const ItemRarity* rarity,
                   bool isBonus) {
    if (id.starts_with("hero_")) {
        if (const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id))
            return Hero(*hero, id, quantity, source, rarity);
        if (source == kSingle) return LogError("MakeItemDetail Hero id {} config not found", id), nullptr;
    }
    if (const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(id))
        return Detail(ItemRewardType::GEAR, SpriteResource::GetSprite(gear->icon), quantity, id);
    if (const auto* misc = GameConfigManager::ConfigMiscItem->GetConfigByCatalog(id))
        return Detail(GameUtils::GetItemRewardTypeById(id), SpriteResource::GetSprite(misc->icon), quantity);
    if (const auto* hero = GameConfigManager::configHero->FindByShardId(id))
        return Shard(*hero, quantity, source);
    if (id.starts_with("sigil_")) {
        const ERace race = RaceOf(id.substr(6));
        ItemDetailRef detail =
            Detail(ItemRewardType::RACE_SIGIL, SpriteResource::GetItemSigilFrame(race), quantity);
        detail->race = race;
        return detail;
    }
    if (id.find("ITEM_SIGIL") != id.npos)
        return Detail(ItemConsumableType::ITEM_SIGIL, quantity, "ITEM_SIGIL");
    const auto reward = GameUtils::GetItemRewardTypeById(id);
    if (id == "EMBLEM_REGULAR" || id == "EMBLEM_SUPER") {
        ItemDetailRef detail = Detail(reward, SpriteResource::GetItemReward(reward), quantity,
                                      source == kBundle ? id : std::string_view());
        detail->isBonus = isBonus;
        return detail;
    }
    if (id.starts_with("EMBLEM_"))
        return Detail(reward, SpriteResource::GetSignatureMaterialSpriteByRace(RaceOf(id.substr(7))),
                      quantity);
    if (id.find("ITEM_EMBLEM") != id.npos)
        return Detail(ItemConsumableType::ITEM_EMBLEM, quantity, "ITEM_EMBLEM");
    bool isKnown = false;
    if (ItemDetailRef detail = MakeCosmeticDetail(id, source, isKnown); detail || isKnown) return detail;
    if (const auto type = ParseEnum<ItemConsumableType>(id)) {
        ItemDetailRef detail = Detail(*type, quantity);
        detail->isBonus = isBonus;
        return detail;
    }
    if (reward != ItemRewardType::NONE) {
        ItemDetailRef detail = Detail(reward, SpriteResource::GetItemReward(reward), quantity);
        detail->isBonus = isBonus;
        return detail;
    }
    const CatalogItem* chest = source == kAmounts ? nullptr : PFCatalog::FindCatalogItem(id);
    if (chest && chest->ItemClass == "ItemChoiceChest") {
        ItemDetailRef detail = Detail(ItemConsumableType::ITEM_CHOICE_CHEST, quantity, id);
        if (!chest->ItemImageUrl.empty()) detail->sprite = SpriteResource::GetSprite(chest->ItemImageUrl);
        detail->gearRaceBonus = GameShareUtils::GearRaceChoiceChest(id);
        return detail;
    }
    LogError("ItemGrid: not implement item catalogId={}, quantity={}", id, quantity);
    return nullptr;
}

/// Returns the gear or artifact that came with a mail, with its upgrades.
ItemRef InstanceOf(const MailBoxItemInstance& item) {
    auto instance = std::make_shared<ItemInstance>();
    instance->ItemId = item.ItemId;
    instance->CustomData = item.CustomData;
    return instance;
}
ItemDetailRef GearOf(const MailBoxItemInstance& item) {
    if (item.ItemId.find("Gear_") == item.ItemId.npos) return nullptr;
    const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(item.ItemId);
    if (!gear) return nullptr;
    ItemDetailRef detail =
        Detail(ItemRewardType::GEAR, SpriteResource::GetSprite(gear->icon), 1, item.ItemId);
    detail->gearInstance = InstanceOf(item);
    return detail;
}
ItemDetailRef ArtifactOf(const MailBoxItemInstance& item) {
    if (item.ItemId.find("ZEUS_") == item.ItemId.npos || item.CustomData.Get("lock") != "1") return nullptr;
    const auto* artifact = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(item.ItemId);
    if (!artifact) return nullptr;
    const auto type = ParseEnum<ItemRewardType>(ToUpper(item.ItemId)).value_or(ItemRewardType::NONE);
    ItemDetailRef detail =
        Detail(type, SpriteResource::GetSprite(artifact->artifactDesc.icon), 1, item.ItemId);
    detail->gearInstance = InstanceOf(item);
    return detail;
}

const ItemRarity* CustomRarity(bool isCustom, const std::vector<ItemRarity>& tiers) {
    return isCustom && !tiers.empty() ? &tiers[0] : nullptr;
}

void Add(ItemDetails& all, ItemDetailRef detail) {
    if (detail) all.push_back(std::move(detail));
}

/// Makes the detail of an amount that gets a cell of its own, such as "GO_SUBS", the extra gold for
/// subscribers.
ItemDetailRef Unstacked(std::string_view code, int quantity) {
    const bool isSubscribed = code.ends_with("_SUBS");
    const std::string_view currency = code.substr(0, 2);
    constexpr std::string_view kKnown[] = {"GO", "GE", "GP", "CC", "HX", "HE"};
    const bool hasShare = currency != "GE" && currency != "HE";
    const bool isKnown = (code.size() == 2 || (isSubscribed && code.size() == 7 && hasShare)) &&
                         std::ranges::find(kKnown, currency) != std::end(kKnown);
    if (!isKnown) return LogError("ItemGrid: not implement CurrenciesUnstack {}", code), nullptr;
    ItemDetailRef detail = Currency(*LookOf(currency, kBundle), code, quantity, kBundle, false);
    detail->isFlyingCurrency = true;
    detail->isSubscribed = isSubscribed;
    return detail;
}

/// Returns true for points of a pass that the player doesn't have.
bool IsHidden(std::string_view code) {
    if (code != "GLORIUS_POINT") return false;
    return !Me().Data.HasGloriusPass();
}

}  // namespace

ItemDetails MakeItemDetails(const GiftPack& giftPack, bool customHeroRarity,
                            const std::vector<ItemRarity>& tierList) {
    ItemDetails all;
    for (const auto& [code, amount] : giftPack.PrimitiveInts) {
        if (IsHidden(code)) continue;
        if (const CurrencyLook* look = LookOf(code, kBundle))
            all.push_back(Currency(*look, code, amount, kBundle, giftPack.ItemsBonus.Contains(code)));
        else
            LogError("ItemGrid: not implement PrimitiveInts {}", code);
    }
    for (size_t i = 0; i < giftPack.CurrenciesUnstack.size(); ++i)
        Add(all, Unstacked(giftPack.CurrenciesUnstack[i], giftPack.CurrenciesUnstackQuantity[i]));
    for (size_t i = 0; i < giftPack.Items.size(); ++i)
        Add(all, Item(giftPack.Items[i], giftPack.ItemQuantities[i], kBundle,
                      CustomRarity(customHeroRarity, tierList), false));
    for (const auto& item : giftPack.ItemInstances) {
        if (!item) continue;
        if (const auto type = ParseEnum<ItemConsumableType>(item->ItemId)) all.push_back(Detail(*type, 1));
        Add(all, GearOf(*item));
        Add(all, ArtifactOf(*item));
    }
    return all;
}

ItemDetails MakeItemDetails(const Map<Text, int>& amounts, bool customHeroRarity,
                            const std::vector<ItemRarity>& tierList, bool isBonus) {
    ItemDetails all;
    for (const auto& [key, amount] : amounts) {
        const std::string code = ToUpper(key);
        if (IsHidden(code)) continue;
        if (const CurrencyLook* look = LookOf(code, kAmounts))
            all.push_back(Currency(*look, code.ends_with("_POINT") ? std::string(key) : code, amount,
                                   kAmounts, isBonus));
        else
            Add(all, Item(key, amount, kAmounts, CustomRarity(customHeroRarity, tierList), isBonus));
    }
    return all;
}

ItemDetailRef MakeCurrencyDetail(std::string_view currency, int quantity, bool isBonus) {
    const CurrencyLook* look = LookOf(currency, kSingle);
    return look ? Currency(*look, currency, quantity, kSingle, isBonus) : nullptr;
}

ItemDetailRef MakeItemDetail(std::string_view itemID, int quantity, bool useCustomRarity,
                             ItemRarity customRarity) {
    if (itemID.empty()) return LogError("ItemID null or empty"), nullptr;
    if (ItemDetailRef currency = MakeCurrencyDetail(itemID, quantity)) return currency;
    return Item(itemID, quantity, kSingle, useCustomRarity ? &customRarity : nullptr, false);
}

ItemDetailRef MakeItemDetail(const MailBoxItemInstance& item) {
    if (const auto type = ParseEnum<ItemConsumableType>(item.ItemId)) return Detail(*type, 1);
    return GearOf(item);
}

}  // namespace talvenor
