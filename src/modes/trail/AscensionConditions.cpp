#include "modes/trail/AscensionConditions.h"

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/modes/AscensionFloors.h"

namespace talvenor {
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

std::string GetStringQuestCondition(const AscensionReward& reward) {
    if (reward.typeReward == 0) return Translate("UI_COMPLETE_FLOOR");
    if (!reward.condition) return "";
    if (reward.typeReward == 1)
        return reward.condition->raceCondition ? Describe(*reward.condition->raceCondition) : "";
    return reward.typeReward == 2 ? Describe(*reward.condition) : "";
}

}  // namespace talvenor
