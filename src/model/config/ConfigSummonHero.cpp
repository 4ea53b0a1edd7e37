#include "model/config/ConfigSummonHero.h"

#include <cstdint>

#include "foundation/ExtensionMethods.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(SummonProbabilityJson, common, rare, epic, legendary);
COLUMNS(ConfigSummonHeroRecord, id, probability, summonByGem, summonPack10ByGem, summonByFriendPoint,
        summonPack10ByFriendPoint, probabilityFriendPoint, summonPack10ByGemDesire, maxSummonDesirePerMonth,
        maxSummonDesireEpicPerMonth);
TABLE(ConfigSummonHero);
COLUMNS(ConfigSummonBonusRecord, id, tokenRequired, gold24Hours, heroEssence8Hours, heroExp24Hours,
        heroEpicCard);
TABLE(ConfigSummonBonus);
COLUMNS(ConfigGrandSummonRecord, id, itemId, quantity, dropRate);
TABLE(ConfigGrandSummon);

void ConfigSummonHero::RebuildIndex() {
    if (records.empty()) return;
    ConfigSummonHeroRecord& first = *records[0];
    first.probabilityDeserialized = ReadJson<SummonProbabilityJson>(first.probability);
    first.probabilityFriendPointDeserialized = ReadJson<SummonProbabilityJson>(first.probabilityFriendPoint);
}

const ConfigSummonHeroRecord& ConfigSummonHero::Prices() {
    static const ConfigSummonHeroRecord unpayable{.summonByGem = INT32_MAX,
                                                  .summonPack10ByGem = INT32_MAX,
                                                  .summonByFriendPoint = INT32_MAX,
                                                  .summonPack10ByFriendPoint = INT32_MAX,
                                                  .summonPack10ByGemDesire = INT32_MAX};
    auto rows = GameConfigManager::configSummonHero->Records();
    return rows.empty() ? unpayable : *rows[0];
}

namespace {

ItemRarity Draw(const SummonProbabilityJson& chances, float luck) {
    double drawn = GenericExtension::rng().Float();
    float common = chances.common - luck;
    if (drawn <= common) return ItemRarity::Common;
    if (drawn <= common + chances.rare) return ItemRarity::Rare;
    if (drawn <= common + chances.rare + chances.epic) return ItemRarity::Epic;
    if (drawn <= luck + (common + chances.rare + chances.epic + chances.legendary))
        return ItemRarity::Legendary;
    return ItemRarity::Common;
}

}  // namespace

ItemRarity ConfigSummonHero::RandomHeroRarity(int summonLuck) {
    return Draw(GetProbability(), static_cast<float>(summonLuck) * 0.0001f);
}
ItemRarity ConfigSummonHero::RandomHeroRarityByFriend() { return Draw(GetProbabilityByFriendPoint(), 0); }

void ConfigSummonBonus::RebuildIndex() {
    SumTokenRecords = 0;
    for (const ConfigSummonBonusRecord* step : Records()) SumTokenRecords += step->tokenRequired;
}

const ConfigSummonBonusRecord* ConfigSummonBonus::GetConfigByTotalToken(int totalToken) const {
    if (SumTokenRecords <= 0) return nullptr;
    int left = totalToken % SumTokenRecords;
    for (const ConfigSummonBonusRecord* step : Records())
        if ((left -= step->tokenRequired) < 0) return step;
    return nullptr;
}

std::pair<int, int> ConfigSummonBonus::GetMinMaxTokenGauge(int totalToken) const {
    const ConfigSummonBonusRecord* reached = GetConfigByTotalToken(totalToken);
    if (!reached) return {0, 1};
    int start = 0;
    for (const ConfigSummonBonusRecord* step : Records()) {
        if (step == reached) break;
        start += step->tokenRequired;
    }
    return {start, start + reached->tokenRequired};
}

std::vector<std::pair<std::string, float>> ConfigGrandSummon::ListItems() {
    std::vector<std::pair<std::string, float>> items;
    for (const ConfigGrandSummonRecord* record : GameConfigManager::configGrandSummon->Records())
        items.emplace_back(record->itemId, record->dropRate);
    return items;
}

}  // namespace talvenor
