#include "model/config/ConfigHero.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/text/Strings.h"
#include "foundation/EnumExtension.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {
COLUMNS(ConfigHeroRecord, id, catalogId, name, classes, races, rarity, growthStat, maxHP, atkDamage, atkSpeed,
        atkRange, atkPoint, movSpeed, defense, evasion, critRate, physicResist, magicResist, lifeLeech,
        reduceCC, recovery, abilityList, rangeType, unableSummon, gender);
TABLE(ConfigHero);

ItemRarity ConfigHeroRecord::GetHeroRarity() const {
    return static_cast<ItemRarity>(EnumExtension::ReadMembers(NamesOf<ItemRarity>(), rarity).value_or(0));
}
ERace ConfigHeroRecord::Race_() const { return EnumExtension::Parse<ERace>(races, '&'); }
EClass ConfigHeroRecord::Classes_() const { return EnumExtension::Parse<EClass>(classes, '&'); }
EGender ConfigHeroRecord::Gender() const {
    try {
        return EnumExtension::Parse<EGender>(gender, '&');
    } catch (const std::invalid_argument& error) {
        LogError("hero {}: {}", id, error.what());
        return EGender::ThirdGender;
    }
}

List<ERace> ConfigHeroRecord::Races() const {
    try {
        return EnumExtension::SplitFlagEnumToList(Race_());
    } catch (const std::invalid_argument& error) {
        LogError("hero {}: {}", id, error.what());
        return {};
    }
}
List<EClass> ConfigHeroRecord::Classes() const { return EnumExtension::SplitFlagEnumToList(Classes_()); }

std::vector<std::string> ConfigHeroRecord::abilities() const {
    std::vector<std::string_view> names = Split(abilityList, '|');
    return {names.begin(), names.end()};
}

std::string ConfigHeroRecord::GetHeroShardId() const { return ReplaceAll(catalogId, "hero_", "shard_"); }

void ConfigHeroRecord::CopyFrom(const ConfigHeroRecord& record) {
    ConfigHeroRecord copy = record;
    copy.id = id;
    copy.catalogId = catalogId;
    copy.unableSummon = unableSummon;
    copy.name += " (Copy)";
    *this = std::move(copy);
}

void ConfigHero::RebuildIndex() {
    heroesByRarity_ = heroesAvailableByRarity_ = {};
    for (const ConfigHeroRecord* hero : Records()) {
        auto rarity = ParseEnum<ItemRarity>(hero->rarity);
        if (!rarity) throw std::invalid_argument("hero " + std::to_string(hero->id) + ": no such rarity");
        heroesByRarity_[static_cast<size_t>(*rarity)].push_back(hero);
        if (!hero->unableSummon) heroesAvailableByRarity_[static_cast<size_t>(*rarity)].push_back(hero);
    }
}

const ConfigHeroRecord* ConfigHero::GetConfigRecordByCatalogId(std::string_view catalogId) const {
    return Find(&ConfigHeroRecord::catalogId, ReplaceAll(catalogId, "_Trial", ""));
}

const ConfigHeroRecord* ConfigHero::FindByShardId(std::string_view shardId) const {
    constexpr std::string_view kShard = "shard_";
    return shardId.starts_with(kShard)
               ? Find(&ConfigHeroRecord::catalogId, "hero_" + std::string(shardId.substr(kShard.size())))
               : nullptr;
}

ItemRarity ConfigHero::GetHeroRarityByCatalogId(std::string_view catalogId) const {
    const ConfigHeroRecord* hero = Find(&ConfigHeroRecord::catalogId, catalogId);
    return hero ? hero->GetHeroRarity() : ItemRarity::Common;
}

std::string ConfigHero::GetHeroShardIdByCatalogId(std::string_view catalogId) const {
    const ConfigHeroRecord* hero = Find(&ConfigHeroRecord::catalogId, catalogId);
    return hero ? hero->GetHeroShardId() : "";
}

const ConfigHero::Heroes& ConfigHero::GetListRecordsByRarity(ItemRarity rarity,
                                                             bool onlyHeroAvailable) const {
    static const Heroes none;
    const auto& lists = onlyHeroAvailable ? heroesAvailableByRarity_ : heroesByRarity_;
    size_t place = static_cast<size_t>(rarity);
    return place < lists.size() ? lists[place] : none;
}

std::vector<int> ConfigHero::GetIdsHeroBasedOnFilter(ERace race) const {
    std::vector<int> ids;
    for (const ConfigHeroRecord* hero : Records())
        for (ERace one : hero->Races()) {
            bool isSingleRace = (static_cast<int>(one) & (static_cast<int>(one) - 1)) == 0;  // not ERace::All
            if (isSingleRace && EnumExtension::IsSet(one, race)) ids.push_back(hero->id);
        }
    return ids;
}

ConfigHero::Heroes ConfigHero::GetChessByClassOrRace(std::string_view classOrRace) const {
    Heroes heroes;
    for (const ConfigHeroRecord* hero : Records()) {
        List<EClass> classes = hero->Classes();
        if (classes.empty()) continue;
        for (EClass one : classes)
            if (ToString(one) == classOrRace) heroes.push_back(hero);
        for (ERace one : hero->Races())
            if (ToString(one) == classOrRace) heroes.push_back(hero);
    }
    return heroes;
}

const ConfigHeroRecord* ConfigHero::PickHeroHighestIDCanSummon(ItemRarity rarity) const {
    auto heroes = Records();
    for (size_t i = heroes.size(); i-- > 0;)
        if (!heroes[i]->unableSummon && heroes[i]->GetHeroRarity() == rarity) return heroes[i];
    return heroes.empty() ? nullptr : heroes[0];
}

}  // namespace talvenor
