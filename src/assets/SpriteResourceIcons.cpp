// Rules that determine the name of the picture for each thing in the game.

#include "assets/SpriteResource.h"
#include "data/PFCatalog.h"
#include "engine/core/Log.h"
#include "engine/draw/Picture.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigMiscItem.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "model/modes/EMatrixTile.h"
#include "model/modes/TowerRace.h"
#include "model/rules/GameUtils.h"
#include "model/shop/CurrencyInfo.h"
#include "model/social/ClanTypes.h"

namespace talvenor {
namespace {

constexpr std::string_view kUnknown = "bg_common";

template <class Type>
struct Icon {
    Type type;
    std::string_view plain, framed;
};

// Pictures whose names don't follow the usual rule. The first name is the thing alone, the second one the
// thing on its tile. Without a second name, there is only a picture on a tile.
constexpr Icon<ItemRewardType> kRewards[] = {
    {ItemRewardType::GEM, "icon_gem", "img_gem_reward"},
    {ItemRewardType::GOLD, "icon_gold", "img_gold_reward"},
    {ItemRewardType::GO_SUBS, "icon_gold", "img_gold_reward"},
    {ItemRewardType::HERO_EXP, "ico_hero_exp", "img_hero_exp_frame"},
    {ItemRewardType::HX_SUBS, "ico_hero_exp", "img_hero_exp_frame"},
    {ItemRewardType::PLAYER_EXP, "icon_exp_new", {}},
    {ItemRewardType::HERO_ESSENCE, "ico_hero_essence", "img_hero_essence_frame"},
    {ItemRewardType::ENHANCE_TOKEN, "img_common_enhance_frame", {}},
    {ItemRewardType::ENHANCE_TOKEN_EPIC, "img_epic_enhance_frame", {}},
    {ItemRewardType::HERO_SCROLL_COMMON, "img_summon_yellow_frame", {}},
    {ItemRewardType::HERO_SCROLL_SPECIAL, "img_summon_blue_frame", {}},
    {ItemRewardType::HERO_COIN, "ico_hero_coin", "img_hero_coin_frame"},
    {ItemRewardType::ARENA_TICKET, "icon_ticket_arena", "img_ticket_arena_frame"},
    {ItemRewardType::TOURNAMENT_TICKET, "icon_ticket_tournament", "img_ticket_tournament_frame"},
    {ItemRewardType::ELIXIR, "img_item_elixir", "img_elixir_frame"},
    {ItemRewardType::CC_SUBS, "img_challenger_coin", "img_challenger_coin_frame"},
    {ItemRewardType::GRAND_SCROLL, "img_scroll_grand_summon", "img_scroll_grand_summon_frame"},
    {ItemRewardType::RESET_SCROLL, "img_reset_race", "img_reset_race_frame"},
    {ItemRewardType::GP_SUBS, "img_clan_coin", "img_clan_coin_frame"},
    {ItemRewardType::EVENT_COLLECT_KEY, "img_collect_key", "img_collect_key_frame"},
    {ItemRewardType::ZEUS_AEGIS_FRAGMENT, "img_fragment_zeus_aegis_frame", {}},
    {ItemRewardType::ZEUS_GAUNTLET_FRAGMENT, "img_fragment_zeus_gauntlet_frame", {}},
    {ItemRewardType::ZEUS_TALARIA_FRAGMENT, "img_fragment_zeus_talaria_frame", {}},
    {ItemRewardType::ZEUS_DRAPE_FRAGMENT, "img_fragment_zeus_drape_frame", {}},
    {ItemRewardType::ZEUS_MASTER_BOLT_FRAGMENT, "img_fragment_zeus_master_bolt_frame", {}},
    {ItemRewardType::ZEUS_CROWN_FRAGMENT, "img_fragment_zeus_crown_frame", {}},
    {ItemRewardType::ZEUS_CHALICE_FRAGMENT, "img_fragment_zeus_chalice_frame", {}},
    {ItemRewardType::EMBLEM_REGULAR, "img_regular_emblem_frame", {}},
    {ItemRewardType::EMBLEM_SUPER, "img_super_emblem_frame", {}},
    {ItemRewardType::CASTLE_TICKET, "icon_ticket_castle_lord", "icon_ticket_castle_lord_frame"},
    {ItemRewardType::FORTUNE_WHEEL_TICKET, "icon_fortune_wheel_ticket", "icon_fortune_wheel_ticket_frame"},
    {ItemRewardType::ITEM_CROWN, "img_crown_event", "img_crown_event_frame"},
    {ItemRewardType::REVIVE_POTION, "icon_castle_revive_potion", "icon_castle_revive_potion_frame"},
};

constexpr Icon<ItemConsumableType> kConsumables[] = {
    {ItemConsumableType::CHEST_10_GEM, "img_gems_10_frame", {}},
    {ItemConsumableType::CHEST_30_GEM, "img_gems_30_frame", {}},
    {ItemConsumableType::CHEST_100_GEM, "img_gems_100_frame", {}},
    {ItemConsumableType::SMALL_PILE_REWARDS, "img_small_pile_frame", {}},
    {ItemConsumableType::LARGE_CRATE_REWARDS, "img_large_crate_frame", {}},
    {ItemConsumableType::GOLD_2_HOURS, "img_gold_2h_frame", {}},
    {ItemConsumableType::GOLD_6_HOURS, "img_gold_6h_frame", {}},
    {ItemConsumableType::GOLD_8_HOURS, "img_gold_8h_frame", {}},
    {ItemConsumableType::GOLD_24_HOURS, "img_gold_24h_frame", {}},
    {ItemConsumableType::HERO_EXP_2_HOURS, "img_hero_exp_2h_frame", {}},
    {ItemConsumableType::HERO_EXP_6_HOURS, "img_hero_exp_6h_frame", {}},
    {ItemConsumableType::HERO_EXP_8_HOURS, "img_hero_exp_8h_frame", {}},
    {ItemConsumableType::HERO_EXP_24_HOURS, "img_hero_exp_24h_frame", {}},
    {ItemConsumableType::HERO_ESSENCE_2_HOURS, "img_hero_essence_2h_frame", {}},
    {ItemConsumableType::HERO_ESSENCE_6_HOURS, "img_hero_essence_6h_frame", {}},
    {ItemConsumableType::HERO_ESSENCE_8_HOURS, "img_hero_essence_8h_frame", {}},
    {ItemConsumableType::HERO_ESSENCE_24_HOURS, "img_hero_essence_24h_frame", {}},
    {ItemConsumableType::HERO_RARE_CARD, "img_rare_card_frame", {}},
    {ItemConsumableType::HERO_EPIC_CARD, "img_epic_card_frame", {}},
    {ItemConsumableType::HERO_LEGENDARY_CARD, "img_legendary_card_frame", {}},
    {ItemConsumableType::HERO_CHOICE_EPIC_CARD, "img_epic_card_all_frame", {}},
    {ItemConsumableType::HERO_CHOICE_LEGENDARY_CARD, "img_legendary_card_all_frame", {}},
    {ItemConsumableType::CHEST_FORTUNE, "img_fortuna_chest_frame", {}},
    {ItemConsumableType::ITEM_SIGIL, "img_item_sigil_frame_new", {}},
    {ItemConsumableType::ITEM_EMBLEM, "img_emblem_chest_frame", {}},
};

template <class Type, size_t kCount>
PictureRef Find(const Icon<Type> (&icons)[kCount], Type type, bool noFrame) {
    const auto icon = std::ranges::find(icons, type, &Icon<Type>::type);
    if (icon != std::end(icons))
        return SpriteResource::GetSprite(noFrame || icon->framed.empty() ? icon->plain : icon->framed);
    const std::string name = "img_" + ToLower(ToString(type));
    PictureRef picture = noFrame ? Pictures::Named(name) : nullptr;
    if (!picture) picture = Pictures::Named(name + "_frame");
    return picture ? picture : SpriteResource::GetSprite(kUnknown);
}

PictureRef GetOr(std::string_view name, std::string_view fallback) {
    PictureRef sprite = SpriteResource::GetSprite(name);
    return sprite ? sprite : SpriteResource::GetSprite(fallback);
}

std::string Name(std::string_view before, std::string_view name, std::string_view after = "") {
    return std::string(before) + std::string(name) + std::string(after);
}

/// Returns the picture that a row of a table names, or null without a row.
template <class Record>
PictureRef SpriteOf(const Record* record, const std::string Record::*name) {
    return record ? SpriteResource::GetSprite(record->*name) : nullptr;
}

}  // namespace

PictureRef SpriteResource::GetIconCurrency(CurrencyType type, bool noFrame) {
    if (type == CurrencyType::CLAN_COIN && noFrame) return GetSprite("icon_clan_coin");
    if (type == CurrencyType::BLESSING_ESSENCE)
        return GetSprite(noFrame ? "img_blessing_essence" : "img_blessing_essence_frame");
    return GetItemReward(CurrencyInfo::Of(type).reward, {}, noFrame);
}
PictureRef SpriteResource::GetItemReward(ItemRewardType type, std::string_view itemId, bool noFrame) {
    if (type == ItemRewardType::GEAR) return GetGearSprite(itemId);
    if (type == ItemRewardType::HERO) return GetHeroSprite(itemId);
    return Find(kRewards, type, noFrame);
}
PictureRef SpriteResource::GetItemConsumable(ItemConsumableType type) {
    return Find(kConsumables, type, true);
}

PictureRef SpriteResource::GetSpriteByItemId(std::string_view itemId) {
    constexpr std::pair<std::string_view, std::string_view> kSpecial[] = {
        {"exp", "img_exp_frame"},
        {"vipExp", "item_vip_point_frame"},
        {"DAILY_AP", "img_quest_point_frame"},
        {"WEEKLY_AP", "img_quest_point_frame"},
        {"HEROIC_POINT", "img_heroic_frame"},
        {"CRUSADE_POINT", "img_crusade_frame"},
        {"GLORIUS_POINT", "img_crusade_frame"},
    };
    if (itemId != "FP" && GameUtils::IsItemCurrency(itemId))
        return GetIconCurrency(GameUtils::GetCurrencyType(itemId));
    for (const auto& [id, sprite] : kSpecial)
        if (id == itemId) return GetSprite(sprite);

    if (itemId.starts_with("hero_")) return GetHeroSprite(itemId);
    if (itemId.starts_with("shard_"))
        return SpriteOf(GameConfigManager::configHero->FindByShardId(itemId), &ConfigHeroRecord::name);
    if (itemId.starts_with("sigil_")) {
        auto race = ParseEnum<ERace>(ReplaceAll(itemId, "sigil_", ""));
        return race ? GetItemSigilFrame(*race) : GetSprite(kUnknown);
    }
    if (GameConfigManager::configGear->GetGearByCatalogId(itemId)) return GetGearSprite(itemId);
    if (const auto* item = GameConfigManager::ConfigMiscItem->GetConfigByCatalog(itemId))
        return GetSprite(item->icon);
    if (auto type = ParseEnum<ItemConsumableType>(itemId)) return GetItemConsumable(*type);
    if (auto type = GameUtils::GetItemRewardTypeById(itemId); type != ItemRewardType::NONE)
        return GetItemReward(type);
    if (const CatalogItem* item = PFCatalog::FindCatalogItem(itemId);
        item && item->ItemClass == "ItemChoiceChest")
        return item->ItemImageUrl.empty() ? GetItemConsumable(ItemConsumableType::ITEM_CHOICE_CHEST)
                                          : GetSprite(item->ItemImageUrl);
    LogError("SpriteReousce: not implement item catalogId={}", itemId);
    return GetSprite(kUnknown);
}

PictureRef SpriteResource::GetGearSprite(std::string_view catalogId) {
    return SpriteOf(GameConfigManager::configGear->GetGearByCatalogId(catalogId), &ConfigGearRecord::icon);
}
PictureRef SpriteResource::GetGearSprite(int gearId) {
    return SpriteOf(GameConfigManager::configGear->GetGearByID(gearId), &ConfigGearRecord::icon);
}
PictureRef SpriteResource::GetItemSigilFrame(ERace race, bool noFrame) {
    return GetOr(Name("img_medal_", ToString(race), noFrame ? "" : "_frame"), kUnknown);
}

PictureRef SpriteResource::GetSignatureRaritySprite(int level) {
    return GetSprite(level < 10   ? "signaturebg_epic"
                     : level < 20 ? "signaturebg_legendary"
                     : level < 30 ? "signaturebg_immortal"
                                  : "signaturebg_ultimate");
}
PictureRef SpriteResource::GetSignatureDefaultSprite(const ConfigSignatureItemRecord* item) {
    return GetSignatureItemSprite(item);  // new items have no picture of their own
}
PictureRef SpriteResource::GetSignatureItemSprite(const ConfigSignatureItemRecord* item) {
    return GetOr(Name("signature_", item ? item->heroName : "fellow"), "signature_fellow");
}
PictureRef SpriteResource::GetSignatureMaterialSpriteByRace(ERace race) {
    return GetSprite(Name("img_emblem_", ToString(race), "_frame"));
}

PictureRef SpriteResource::GetHeroSprite(std::string_view catalogId) {
    return SpriteOf(GameConfigManager::configHero->GetConfigRecordByCatalogId(catalogId),
                    &ConfigHeroRecord::name);
}
PictureRef SpriteResource::GetHeroSprite(int heroId) {
    return SpriteOf(GameConfigManager::configHero->GetConfigRecordById(heroId), &ConfigHeroRecord::name);
}
PictureRef SpriteResource::GetHeroFrameRarity(std::string_view rarity) {
    return GetOr(Name("img_frame_hero_", rarity), "img_frame_hero_common");
}
PictureRef SpriteResource::GetRaceSprite(ERace race) {
    std::string name = Name("icon_race_", ToString(race));
    if (PictureRef sprite = GetSprite(name)) return sprite;
    LogError("{} is not cached yet", name);
    return GetSprite("icon_race_beast");
}
PictureRef SpriteResource::GetClassSprite(EClass clazz) {
    return GetSprite(Name("icon_class_", ToString(clazz)));
}
PictureRef SpriteResource::GetAbilitySprite(std::string_view ability) {
    return GetOr(ability, "ico_ability_default");
}
PictureRef SpriteResource::GetStatSprite(std::string_view term) {
    // Keys differ: "UI_DEFENSE", "UI_BONUS_DEFENSE_PERCENT". The first word that one contains counts.
    for (const char* stat :
         {"attack_speed", "attack_range", "move_speed", "critical", "magic", "physic", "defense", "evasion",
          "recovery", "leech", "reduce_cc", "power", "level", "atk", "attack", "hp", "health"})
        if (ToLower(term).find(stat) != std::string::npos) return GetSprite(Name("stat_", stat));
    return {};
}
PictureRef SpriteResource::GetFrameRarity(ItemRarity rarity) {
    switch (rarity) {
        case ItemRarity::Rare:
        case ItemRarity::Epic:
        case ItemRarity::Legendary:
            return GetOr(Name("img_frame_", ToString(rarity)), "frame_avatar");
        default:
            return GetSprite("frame_avatar");
    }
}

PictureRef SpriteResource::GetSpriteAvatar(int avatarId) {
    const std::string* name = GetAvatarName(avatarId);
    return name ? GetSprite(*name) : nullptr;
}
const std::string* SpriteResource::GetAvatarName(int avatarId) {
    auto nameIn = [](const auto* record, auto name) { return record ? &(record->*name) : nullptr; };
    if (avatarId > 1000)
        return nameIn(GameConfigManager::ConfigAvatarNew->GetConfigById(avatarId),
                      &ConfigAvatarNewRecord::icon);
    if (avatarId > 0)
        return nameIn(GameConfigManager::configHero->GetConfigRecordById(avatarId), &ConfigHeroRecord::name);
    return nameIn(GameConfigManager::configHeroSkin->GetConfigRecordById(-avatarId),
                  &ConfigHeroSkinRecord::avatar);
}
PictureRef SpriteResource::GetAvatarFrame(std::string_view key) { return GetOr(key, "img_frame_avatar"); }
PictureRef SpriteResource::GetAvatarDivision(int division) {
    if (division < 0 || division > 4) return nullptr;
    return GetSprite("img_frame_star_" + std::to_string(division));
}
PictureRef SpriteResource::GetClanRoleSprite(ClanRoleType role) {
    bool isOfficer = role >= ClanRoleType::ELDER && role <= ClanRoleType::MASTER;
    return isOfficer ? GetSprite(Name("img_decor_", ToString(role))) : nullptr;
}

PictureRef SpriteResource::GetTowerSprite(TowerRace tower) {
    const auto race = ParseEnum<ERace>(ToString(tower));
    return race ? GetRaceSprite(*race) : GetSprite("icon_tower");
}
PictureRef SpriteResource::GetCastleSprite(bool isMine) {
    return GetSprite(isMine ? "castle_player" : "castle_enemy");
}
PictureRef SpriteResource::GetMatrixTileSprite(EMatrixTile tile) {
    return GetSprite(Name("tile_", ToString(tile)));
}
PictureRef SpriteResource::getChatEmoteById(int emoteId) {
    return GetSprite("chat_emote_" + std::to_string(emoteId));
}

}  // namespace talvenor
