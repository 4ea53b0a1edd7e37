#include "heroes/collection/SynergyGains.h"

#include <fmt/core.h>

#include <algorithm>

#include "battle/synergies/RaceCounter.h"
#include "data/Me.h"
#include "engine/describe/Enum.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {

SynergyHeroes HeroesOf(const ConfigBuffRaceNewRecord& synergy, bool isRace) {
    SynergyHeroes heroes;
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
        if (!hero->unableSummon && (isRace ? hero->races : hero->classes) == synergy.id)
            (Me().Inventory.FirstOfItemId(hero->catalogId) ? heroes.owned : heroes.missing).push_back(hero);
    std::ranges::reverse(heroes.owned);
    return heroes;
}

std::string StepGain(const ConfigBuffRaceNewRecord& synergy, int step) {
    return Translate("UI_NAMED",
                     "<b>" + Translate("UI_HEROES_IN_TEAM", synergy.GetNodeActive()[step]) + "</b>",
                     Translate(fmt::format("BuffDescription/{}_{}", synergy.desc, step + 1)));
}

static std::string Gains(const ConfigBuffRaceNewRecord* synergy) {
    std::string lines;
    for (int step = 0; synergy && step < std::ssize(synergy->GetNodeActive()); ++step)
        lines += (step > 0 ? "\n" : "") + StepGain(*synergy, step);
    return lines;
}

std::string CounteredRaces(ERace race) {
    std::string names;
    for (const ConfigBuffRaceNewRecord* other : GameConfigManager::configBuffRaceNew->Records())
        if (RaceCounter::Check(race, ParseEnum<ERace>(other->id).value_or(ERace::None))) {
            const std::string name = Translate("UI_TOOLTIP_RACE_" + ToUpper(other->id));
            names = names.empty() ? name : Translate("UI_LISTED", names, name);
        }
    return Translate("UI_RACE_COUNTERS", static_cast<int>(100 * RaceCounter::DAMAGE_RACE_COUNTER), names);
}

std::string CounteringRaces(ERace race) {
    std::string lines;
    for (const ConfigBuffRaceNewRecord* other : GameConfigManager::configBuffRaceNew->Records()) {
        const ERace attacker = ParseEnum<ERace>(other->id).value_or(ERace::None);
        if (RaceCounter::Check(attacker, race))
            lines +=
                (lines.empty() ? "" : "\n") +
                Translate("UI_NAMED", "<b>" + Translate("UI_TOOLTIP_RACE_" + ToUpper(other->id)) + "</b>",
                          CounteredRaces(attacker));
    }
    return lines;
}

std::string RaceGains(const ConfigHeroRecord& hero) {
    return Gains(GameConfigManager::configBuffRaceNew->GetConfigById(hero.races)) + "\n" +
           CounteredRaces(hero.Race_());
}
std::string ClassGains(const ConfigHeroRecord& hero) {
    return Gains(GameConfigManager::configBuffClassNew->GetConfigById(hero.classes));
}

static void ShowGains(const std::string& kind, const std::string& gains, const SceneObject& icon) {
    const Ref<UITooltipPopup> bubble = UIManager::Instance().tooltipPopup;
    if (!bubble) return;
    constexpr float kWidth = 700;
    bubble->SetPopupWidth(kWidth);
    bubble->ShowPopup(Translate("ChessName/UI_" + ToUpper(kind)), gains,
                      UITooltipPopup::ViewportPointOf(icon), {});
}
void ShowRaceGains(const ConfigHeroRecord& hero, const SceneObject& icon) {
    ShowGains("RACE_" + hero.races, RaceGains(hero), icon);
}
void ShowClassGains(const ConfigHeroRecord& hero, const SceneObject& icon) {
    ShowGains("CLASS_" + hero.classes, ClassGains(hero), icon);
}

}  // namespace talvenor
