#include "model/config/ConfigTrailAscension.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/UtcTime.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigTrailAscensionRecord, month, reward, enemyFormation);
TABLE(ConfigTrailAscension);
COLUMNS(ConfigTrailAscensionUltimateRewardRecord, id, unlockedAt, choiceRewards);
TABLE(ConfigTrailAscensionUltimateReward);

void ConfigTrailAscension::RebuildIndex() {
    for (ConfigTrailAscensionRecord* month : records) {
        month->listFloorEnemies = ReadJson<List<AscensionEnemyInfo>>(month->enemyFormation);
        month->listFloorRewards = ReadJson<List<AscensionRewardInfo>>(month->reward);
    }
}

const ConfigTrailAscensionRecord* ConfigTrailAscension::ThisMonth() const {
    return GetRecordByIndex(UtcTime::Now().Month());
}

const AscensionRewardInfo* ConfigTrailAscension::GetListRewardsByFloor(int floor) const {
    if (const ConfigTrailAscensionRecord* month = ThisMonth())
        for (const AscensionRewardInfo& rewards : month->listFloorRewards)
            if (rewards.floor == floor) return &rewards;
    return nullptr;
}

const AscensionEnemyInfo* ConfigTrailAscension::GetEnemyInfoByFloor(int floor) const {
    if (const ConfigTrailAscensionRecord* month = ThisMonth())
        for (const AscensionEnemyInfo& enemies : month->listFloorEnemies)
            if (enemies.floor == floor) return &enemies;
    return nullptr;
}

namespace {

std::string NameOf(std::string_view kind, std::string_view name) {
    return Translate("ChessName/UI_" + std::string(kind) + "_" + ToUpper(name));
}
std::string ClassOf(const std::optional<EClassConditionData>& condition, size_t place = 0) {
    return place < condition->classes.size() ? NameOf("CLASS", condition->classes[place]) : "";
}
std::string HeroOf(const HaveHeroConditionData& condition, size_t place) {
    return NameOf("HERO", ReplaceAll(condition.heroes[place], "hero_", ""));
}

std::string Describe(const ERaceConditionData& race) {
    if (race.raceType == "Special") return Translate("UI_REQUIRE_SPECIAL_RACE", race.quantity);
    return Translate("UI_REQUIRE_RACE", NameOf("RACE", race.raceType), race.quantity);
}

std::string Describe(const AscensionCondition& condition) {
    if (condition.winTimer > 0) return Translate("UI_REQUIRE_WIN_WITHIN", condition.winTimer);
    if (condition.useDiffRaces > 0) return Translate("UI_REQUIRE_USE_DIFF_RACES", condition.useDiffRaces);
    if (condition.kill3FrontLineFirst >= 1) return Translate("UI_REQUIRE_KILL_FRONTLINE_FIRST");
    if (condition.kill4BackLineFirst >= 1) return Translate("UI_REQUIRE_KILL_BACKLINE_FIRST");
    if (condition.allHeroesAlive >= 1) return Translate("UI_ALL_HERO_ALIVE");
    if (const auto& classes = condition.nonClasses)
        return classes->classes.size() == 1
                   ? Translate("UI_REQUIRE_NON_1_CLASS", ClassOf(classes))
                   : Translate("UI_REQUIRE_NON_2_CLASSES", ClassOf(classes), ClassOf(classes, 1));
    if (const auto& classes = condition.allHeroFrontLineClass)
        return Translate("UI_ALL_HERO_FRONT_LINE_CLASS", ClassOf(classes));
    if (const auto& classes = condition.allHeroBackLineClass)
        return Translate("UI_ALL_HERO_BACK_LINE_CLASS", ClassOf(classes));
    if (const auto& classes = condition.allHeroSameClass)
        return Translate("UI_ALL_HERO_SAME_CLASS", ClassOf(classes));
    if (const auto& heroes = condition.haveHeroes) {
        if (heroes->heroes.size() == 1) return Translate("UI_HAVE_1_HERO", HeroOf(*heroes, 0));
        if (heroes->heroes.size() == 2)
            return Translate("UI_HAVE_2_HEROES", HeroOf(*heroes, 0), HeroOf(*heroes, 1));
    }
    return "";
}

}  // namespace

std::string ConfigTrailAscension::GetStringQuestCondition(int floor, int typeReward) const {
    if (typeReward == 0) return Translate("UI_COMPLETE_FLOOR");
    const AscensionRewardInfo* info = GetListRewardsByFloor(floor);
    if (!info) return "";
    auto reward = std::ranges::find(info->rewards, typeReward, &AscensionReward::typeReward);
    if (reward == info->rewards.end() || !reward->condition) return "";
    if (typeReward == 1)
        return reward->condition->raceCondition ? Describe(*reward->condition->raceCondition) : "";
    return typeReward == 2 ? Describe(*reward->condition) : "";
}

void ConfigTrailAscensionUltimateReward::RebuildIndex() {
    for (ConfigTrailAscensionUltimateRewardRecord* record : records)
        record->ListChoiceRewards = record->choiceRewards.empty()
                                        ? List<CustomItemReward>(kEmpty)
                                        : ReadJson<List<CustomItemReward>>(record->choiceRewards);
}

std::vector<const ConfigTrailAscensionUltimateRewardRecord*>
ConfigTrailAscensionUltimateReward::GetConfigRewardUnlocked(int playerStage) const {
    std::vector<const ConfigTrailAscensionUltimateRewardRecord*> unlocked;
    for (const ConfigTrailAscensionUltimateRewardRecord* record : Records())
        if (record->unlockedAt <= playerStage) unlocked.push_back(record);
    return unlocked;
}

}  // namespace talvenor
