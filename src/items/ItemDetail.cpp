#include "items/ItemDetail.h"

#include <algorithm>
#include <cctype>

#include "assets/SpriteResource.h"
#include "config/ConfigArtifact.h"
#include "config/ConfigAvatar.h"
#include "config/ConfigGear.h"
#include "config/ConfigHero.h"
#include "config/ConfigHeroSkin.h"
#include "config/ConfigMiscItem.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFCatalog.h"
#include "engine/core/Log.h"
#include "engine/text/Strings.h"
#include "items/GameShareUtils.h"
#include "rules/GameUtils.h"
#include "shop/CurrencyInfo.h"
#include "shop/GiftPack.h"

namespace talvenor {
namespace {

/// Who asks: each has its own way with a few kinds.
enum class Form { Bundle, Amounts, Single };

struct CurrencyLook {
    std::string_view code, sprite;
    std::string_view flies;  // a letter for each form: y or n; - where the form doesn't know it
    std::string_view bonus;  // b: what the bundle marks, a: what the caller says
};
constexpr CurrencyLook kCurrencies[] = {
    {"GLORIUS_POINT", "img_glorious_frame", "yyy", "nan"},
    {"BE", "", "yyy", "ban"},
    {"AccumulatedFamePoint", "icon_fame_point_frame", "y-y", "nnn"},
    {"CurrentFamePoint", "icon_fame_point_frame", "y-y", "nnn"},
    {"GE", "img_gem_reward", "yyy", "baa"},
    {"GC", "img_gladiator_coin_frame", "yyy", "baa"},
    {"GO", "img_gold_reward", "yyy", "baa"},
    {"GP", "img_clan_coin_frame", "yyy", "baa"},
    {"exp", "img_exp_frame", "y-y", "nnn"},
    {"CC", "img_challenger_coin_frame", "yyy", "baa"},
    {"HX", "img_hero_exp_frame", "nny", "baa"},
    {"HE", "img_hero_essence_frame", "yny", "baa"},
    {"HC", "img_hero_coin_frame", "yyy", "baa"},
    {"WEEKLY_AP", "img_quest_point_frame", "yyy", "nnn"},
    {"DAILY_AP", "img_quest_point_frame", "yyy", "nan"},
    {"HEROIC_POINT", "img_heroic_frame", "yyy", "nan"},
    {"CRUSADE_POINT", "img_crusade_frame", "yyy", "nan"},
    {"vipExp", "item_vip_point_frame", "y-y", "nnn"},
};
// The letters stand for Form in its order.

const CurrencyLook* LookOf(std::string_view code, Form form) {
    for (const CurrencyLook& look : kCurrencies)
        if (look.code == code && look.flies[static_cast<int>(form)] != '-') return &look;
    return nullptr;
}

ItemDetailRef Currency(const CurrencyLook& look, std::string_view code, int quantity, Form form,
                       bool isBonus) {
    auto detail = std::make_shared<ItemDetail>();
    detail->sprite = look.sprite.empty() ? SpriteResource::GetIconCurrency(CurrencyType::BLESSING_ESSENCE)
                                         : SpriteResource::GetSprite(look.sprite);
    detail->num = quantity;
    detail->currencyType = code;
    detail->itemRewardType = CurrencyInfo::Of(look.code).reward;
    detail->isFlyingCurrency = look.flies[static_cast<int>(form)] == 'y';
    detail->isBonus = isBonus && look.bonus[static_cast<int>(form)] != 'n';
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

/// "HUMAN" is Human.
ERace RaceOf(std::string_view name) {
    std::string race = ToLower(name);
    if (!race.empty()) race[0] = static_cast<char>(std::toupper(race[0]));
    return ParseEnum<ERace>(race).value_or(ERace::None);
}

ItemDetailRef Hero(const ConfigHeroRecord& hero, std::string_view id, int quantity, Form form,
                   const ItemRarity* rarity) {
    const bool isAmount = form == Form::Amounts;
    ItemDetailRef detail =
        Detail(SpriteResource::GetSprite(isAmount ? id.substr(5) : std::string_view(hero.name)), quantity,
               isAmount ? std::string_view() : id);
    detail->isHeroItem = true;
    detail->configHero = &hero;
    detail->itemRarity = rarity ? *rarity : hero.GetHeroRarity();
    return detail;
}

ItemDetailRef Shard(const ConfigHeroRecord& hero, int quantity, Form form) {
    ItemDetailRef detail = Detail(SpriteResource::GetSprite(hero.name), quantity, hero.catalogId);
    detail->spriteType = SpriteResource::GetSprite("icon_shard_heroes");
    detail->itemRarity = hero.GetHeroRarity();
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const Items owned = me ? me->Inventory.FindFromItemId(hero.catalogId) : Items();
    detail->isElderTreeExp = form != Form::Single && !owned.empty() && GameUtils::IsMaxAscend(owned[0].get());
    detail->isShardItem = !detail->isElderTreeExp;
    return detail;
}

/// Frames, avatars and skins. `isKnown` tells whether the search ends here, even with nothing.
ItemDetailRef Dress(std::string_view id, Form form, bool& isKnown) {
    ItemDetailRef detail;
    isKnown = form != Form::Single;
    if (id.starts_with("FRAME_")) {
        if (const auto* frame = GameConfigManager::configAvatarFrame->GetConfigByItemId(id)) {
            detail = Detail(SpriteResource::GetAvatarFrame(frame->icon), 0, id);
            detail->isFrame = true;
        }
    } else if (id.starts_with("avatar_")) {
        if (const auto* avatar = GameConfigManager::ConfigAvatarNew->GetConfigByItemId(id))
            detail = Detail(form == Form::Amounts ? SpriteResource::GetAvatarFrame(avatar->icon)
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

ItemDetailRef Item(std::string_view id, int quantity, Form form, const ItemRarity* rarity, bool isBonus) {
    if (id.starts_with("hero_")) {
        if (const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(id))
            return Hero(*hero, id, quantity, form, rarity);
        if (form == Form::Single) return LogError("MakeItemDetail Hero id {} config not found", id), nullptr;
    }
    if (const auto* gear = GameConfigManager::configGear->GetGearByCatalogId(id))
        return Detail(ItemRewardType::GEAR, SpriteResource::GetSprite(gear->icon), quantity, id);
    if (const auto* misc = GameConfigManager::ConfigMiscItem->GetConfigByCatalog(id))
        return Detail(GameUtils::GetItemRewardTypeById(id), SpriteResource::GetSprite(misc->icon), quantity);
    if (id.starts_with("shard_")) {
        const std::string heroId = ReplaceAll(id, "shard_", "hero_");
        if (const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(heroId))
            return Shard(*hero, quantity, form);
    }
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
                                      form == Form::Bundle ? id : std::string_view());
        detail->isBonus = isBonus;
        return detail;
    }
    if (id.starts_with("EMBLEM_"))
        return Detail(reward, SpriteResource::GetSignatureMaterialSpriteByRace(RaceOf(id.substr(7))),
                      quantity);
    if (id.find("ITEM_EMBLEM") != id.npos)
        return Detail(ItemConsumableType::ITEM_EMBLEM, quantity, "ITEM_EMBLEM");
    bool isKnown = false;
    if (ItemDetailRef detail = Dress(id, form, isKnown); detail || isKnown) return detail;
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
    const CatalogItem* chest = form == Form::Amounts ? nullptr : PFCatalog::FindCatalogItem(id);
    if (chest && chest->ItemClass == "ItemChoiceChest") {
        ItemDetailRef detail = Detail(ItemConsumableType::ITEM_CHOICE_CHEST, quantity, id);
        if (!chest->ItemImageUrl.empty()) detail->sprite = SpriteResource::GetSprite(chest->ItemImageUrl);
        detail->gearRaceBonus = GameShareUtils::GearRaceChoiceChest(id);
        return detail;
    }
    LogError("ItemGrid: not implement item catalogId={}, quantity={}", id, quantity);
    return nullptr;
}

/// What came with a mail: a gear or an artifact with what was done to it.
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

const ItemRarity* Custom(bool isCustom, const std::vector<ItemRarity>& tiers) {
    return isCustom && !tiers.empty() ? &tiers[0] : nullptr;
}

void Add(ItemDetails& all, ItemDetailRef detail) {
    if (detail) all.push_back(std::move(detail));
}

/// The entries that stand for themselves: "GO_SUBS" is what subscribers get on top.
ItemDetailRef Unstacked(std::string_view code, int quantity) {
    const bool isSubscribed = code.ends_with("_SUBS");
    const std::string_view currency = code.substr(0, 2);
    constexpr std::string_view kKnown[] = {"GO", "GE", "GP", "CC", "HX", "HE"};
    const bool hasShare = currency != "GE" && currency != "HE";
    const bool isKnown = (code.size() == 2 || (isSubscribed && code.size() == 7 && hasShare)) &&
                         std::ranges::find(kKnown, currency) != std::end(kKnown);
    if (!isKnown) return LogError("ItemGrid: not implement CurrenciesUnstack {}", code), nullptr;
    ItemDetailRef detail = Currency(*LookOf(currency, Form::Bundle), code, quantity, Form::Bundle, false);
    detail->isFlyingCurrency = true;
    detail->isSubscribed = isSubscribed;
    return detail;
}

/// Points of a pass that the player doesn't have are not shown.
bool IsHidden(std::string_view code) {
    if (code != "GLORIUS_POINT") return false;
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    return !me || !me->Data.HasGloriusPass();
}

}  // namespace

ItemDetails MakeItemDetails(const GiftPack& giftPack, bool customHeroRarity,
                            const std::vector<ItemRarity>& tierList) {
    ItemDetails all;
    for (const auto& [code, amount] : giftPack.PrimitiveInts) {
        if (IsHidden(code)) continue;
        if (const CurrencyLook* look = LookOf(code, Form::Bundle))
            all.push_back(Currency(*look, code, amount, Form::Bundle, giftPack.ItemsBonus.Contains(code)));
        else
            LogError("ItemGrid: not implement PrimitiveInts {}", code);
    }
    for (size_t i = 0; i < giftPack.CurrenciesUnstack.size(); ++i)
        Add(all, Unstacked(giftPack.CurrenciesUnstack[i], giftPack.CurrenciesUnstackQuantity[i]));
    for (size_t i = 0; i < giftPack.Items.size(); ++i)
        Add(all, Item(giftPack.Items[i], giftPack.ItemQuantities[i], Form::Bundle,
                      Custom(customHeroRarity, tierList), false));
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
        if (const CurrencyLook* look = LookOf(code, Form::Amounts))
            all.push_back(Currency(*look, code.ends_with("_POINT") ? std::string(key) : code, amount,
                                   Form::Amounts, isBonus));
        else
            Add(all, Item(key, amount, Form::Amounts, Custom(customHeroRarity, tierList), isBonus));
    }
    return all;
}

ItemDetailRef MakeCurrencyDetail(std::string_view currency, int quantity, bool isBonus) {
    const CurrencyLook* look = LookOf(currency, Form::Single);
    return look ? Currency(*look, currency, quantity, Form::Single, isBonus) : nullptr;
}

ItemDetailRef MakeItemDetail(std::string_view itemID, int quantity, bool useCustomRarity,
                             ItemRarity customRarity) {
    if (itemID.empty()) return LogError("ItemID null or empty"), nullptr;
    if (ItemDetailRef currency = MakeCurrencyDetail(itemID, quantity)) return currency;
    return Item(itemID, quantity, Form::Single, useCustomRarity ? &customRarity : nullptr, false);
}

ItemDetailRef MakeItemDetail(const MailBoxItemInstance& item) {
    if (const auto type = ParseEnum<ItemConsumableType>(item.ItemId)) return Detail(*type, 1);
    return GearOf(item);
}

}  // namespace talvenor
