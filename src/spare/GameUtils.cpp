/*
 * Answers small questions about items, gear, heroes, languages and dates from the arguments and
 * the game's configuration. The functions keep no state between calls. Several conversions return
 * a default value for input that they don't know, so a caller can't always tell a real result from
 * a fallback. Two functions turn a power rating back into a level: GetHeroInfoFromPowerRating asks
 * a formula, and TryEstimateHeroLevel tries one level after another.
 */
#include "spare/GameUtils.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/describe/Enum.h"
#include "engine/io/Settings.h"
#include "engine/math/Numbers.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ERace.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/ChestType.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GearRules.h"
#include "model/items/GearType.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRewardType.h"
#include "model/rules/BaseAttribute.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"

namespace talvenor {

const EnumNames* GameUtils::DetermineItemType(std::string_view itemId) {
    // Consumables are tried first, so a name that is in both enumerations counts as a consumable.
    if (ParseEnum<ItemConsumableType>(itemId)) return &NamesOf<ItemConsumableType>();
    if (ParseEnum<ItemRewardType>(itemId)) return &NamesOf<ItemRewardType>();
    // A choice chest counts as a consumable even if its id isn't a name in that enumeration.
    return IsItemIdChoiceChest(itemId) ? &NamesOf<ItemConsumableType>() : nullptr;
}

std::string GameUtils::GetGoldPackNameById(int id) {
    // Any id other than 2 or 3 falls back to the first pack: 3 reads "goldPack3", but 0 and 7 read
    // "goldPack1".
    return Settings::Get("goldPack" + std::to_string(id == 2 || id == 3 ? id : 1));
}

std::string GameUtils::RemoveIntergers(std::string_view input) {
    std::string text(input);
    // Drops each minus sign too, even one between words: "gear-12-blue" becomes "gearblue".
    std::erase_if(text, [](char c) { return c == '-' || (c >= '0' && c <= '9'); });
    return text;
}

bool GameUtils::IsUsingKorean() { return Language::Current() == "Korean"; }

bool GameUtils::IsUsingJapanese() { return Language::Current() == "Japanese"; }

GearType GameShareUtils::ConvertIndexToGearType(int index) {
    // Artifact is the upper limit, so a type with a higher value would be refused here and turn
    // into Weapon.
    if (index >= 0 && index <= static_cast<int>(GearType::Artifact)) return static_cast<GearType>(index);
    LogError("CAN NOT CONVERT index {} TO GearType", index);
    return GearType::Weapon;
}

int GameShareUtils::FindPriceInDollar(std::string_view price) {
    return CeilToInt(Parse<float>(ReplaceAll(price, "$", "")).value_or(0));
}

ChestType GameShareUtils::GetChestTypeByItemRarity(ItemRarity rarity) {
    switch (rarity) {
        case ItemRarity::Epic:
            return ChestType::EPIC;
        case ItemRarity::Legendary:
            return ChestType::LEGENDARY;
        case ItemRarity::Immortal:
            return ChestType::IMMORTAL;
        default:
            return ChestType::GOLD;
    }
}

int GameShareUtils::GetIndexByRace(ERace race) {
    // Counts up until GetRaceByIndex gives None, which marks the end. The indexes must therefore
    // have no gap, since a race behind one wouldn't be found. None itself gives -1.
    for (int index = 0; GetRaceByIndex(index) != ERace::None; ++index)
        if (GetRaceByIndex(index) == race) return index;
    return -1;
}

std::string GameShareUtils::GetItemClassById(std::string_view itemId) {
    // Looks for "hero_" anywhere in the id, not just at its start, so "shard_hero_7" is a "Hero"
    // too.
    return std::string(itemId.find("hero_") != itemId.npos ? "Hero" : itemId);
}

std::string_view GameShareUtils::GetRarityName(int rarity) {
    // Checked before the cast: 0 to 5 are taken as they are, while -1 and 6 both give the name of
    // Ultimate.
    return ToString(rarity < 0 || rarity > 5 ? ItemRarity::Ultimate : static_cast<ItemRarity>(rarity));
}

bool GameShareUtils::IsOnWeekend(DateTime date) {
    constexpr int kSunday = 0, kSaturday = 6;
    return date.DayOfWeek() == kSunday || date.DayOfWeek() == kSaturday;
}

void GameShareUtils::SetGiftPackRewards(const List<std::shared_ptr<CustomItemReward>>& items,
                                        GiftPack& gift) {
    // Null entries are skipped, so the list may have holes.
    for (const auto& item : items)
        if (item) SetGiftPackReward(*item, gift);
}

BattleHeroInfo GameShareUtils::GetHeroInfoFromPowerRating(int id, int idx, int power) {
    BattleHeroInfo hero{
        .idx = idx,
        .id = id,
        .level = GameFormula::GetLevelFromPowerRating(power, ShopResonate::kFirstBlessedLevel)};
    // The tier and the division follow from the level. If the configuration has no row for it,
    // both keep the defaults of BattleHeroInfo.
    if (const auto* cap = GameConfigManager::ConfigHeroLevelCap->GetConfigByLevel(hero.level)) {
        hero.tier = static_cast<int>(cap->Tier());
        hero.division = cap->division;
    }
    return hero;
}

List<std::shared_ptr<BattleHeroInfo>> GameShareUtils::HeroFromConfigToList(
    const Map<int, std::shared_ptr<HeroConfigInfo>>& heroes) {
    List<std::shared_ptr<BattleHeroInfo>> all = kEmpty;
    // The map's key becomes idx, and instanceId is made from the hero's id. The same hero in two
    // slots thus has the same instanceId twice, and only idx tells them apart. Slots without a
    // hero are left out.
    for (const auto& [slot, hero] : heroes)
        if (hero)
            all.push_back(
                std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = slot,
                                                                .id = hero->id,
                                                                .instanceId = std::to_string(hero->id),
                                                                .level = hero->level,
                                                                .tier = hero->tier,
                                                                .division = hero->division,
                                                                .listGearEquipped = hero->listGearEquipped,
                                                                .signatureLevel = hero->levelSign}));
    return all;
}

int GameFormula::GetGearPowerRating(const BaseAttribute& attr) {
    // Adds up the weighted attributes and rounds up once, at the end. Gear with 100 attack damage,
    // 1000 HP and nothing else gets 370 + 200 = 570.
    return CeilToInt(attr.atkSpeed * 100 * 5 + static_cast<float>(attr.atkDamage) * 3.7f +
                     static_cast<float>(attr.maxHP) * 0.2f + static_cast<float>(attr.defense) * 3.7f +
                     attr.lifeLeech * 3.8f + attr.evasion * 3.8f + attr.physicResist * 45 +
                     attr.magicResist * 45 + static_cast<float>(attr.recovery) * 4.8f +
                     attr.criticalRate * 74);
}

// Two values share a division: 1 and 2 give 0, 3 and 4 give 1, and everything from 9 up gives 4.
// Values below 1 give 0.
int GameFormula::GetDivisionFromTierDivValue(int value) { return std::clamp((value - 1) / 2, 0, 4); }

// Each tier above the first adds 2: tier 3 with division 2 gives 2 + 6 - 2 = 6. Different pairs
// can give the same number, as tier 2 with division 3 and tier 3 with division 1 both give 5. The
// condition keeps a tier below 1 from lowering the division.
int GameFormula::GetTierDivisionValue(int tier, int division) {
    return tier > 1 ? division + 2 * tier - 2 : division;
}

DateTime GameFormula::GetNextTimeResetHeroGrandSummon() {
    // The summon has no schedule of its own and shares the reset of the dungeon mode.
    return GetNextDateResetDungeonMode(UtcTime::Now());
}

bool HeroHelper::IsContainsGearType(const Items& gears, GearType gearType) {
    return std::ranges::any_of(gears, [&](const ItemRef& gear) {
        // An item without a row in the gear configuration doesn't match. The references in the
        // list must not be null, because they are followed without a check.
        const ConfigGearRecord* row = GearRules::RowOf(*gear);
        return row && row->GearType == gearType;
    });
}

// Tries the levels from 1 upwards and stops at the first whose rating reaches `power`. If levels 1
// to 3 had the ratings 100, 120 and 140, a power of 130 would give 3. A result of 1 can mean that
// level 1 is enough or that even the highest level is too weak.
int HeroHelper::TryEstimateHeroLevel(const ConfigHeroRecord& hero, int power, int tier, int division) {
    for (int level = 1; level <= QEVGameConst::MAXIMUM_HERO_LEVEL; ++level)
        if (GameFormula::GetHeroPowerRating(
                {.id = hero.id, .level = level, .tier = tier, .division = division}) >= power)
            return level;
    return 1;
}

std::string GameShareUtils::ConvertMD5(std::string_view text) {
    // Has room for the longest digest that the library makes. MD5 fills only 16 bytes of it, so
    // the loop below goes by `length`.
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned length = 0;
    EVP_Digest(text.data(), text.size(), digest.data(), &length, EVP_md5(), nullptr);
    std::string digits;
    // Writes the upper four bits of each byte first, so the byte 0x4f becomes "4f". A leading zero
    // is kept, which gives each byte two digits.
    for (unsigned i = 0; i < length; ++i)
        for (const int half : {digest[i] >> 4, digest[i] & 15}) digits += "0123456789abcdef"[half];
    return digits;
}

}  // namespace talvenor
