#include "heroes/collection/SynergyGains.h"

#include <fmt/core.h>

#include "config/ConfigBuffRaceNew.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "engine/text/Translate.h"

namespace talvenor {

static std::string Gains(const ConfigBuffRaceNewRecord* synergy) {
    if (!synergy) return {};
    const std::string term = "BuffDescription/" + synergy->desc + "_";
    std::string lines;
    for (int step = 1; const int heroes : synergy->GetNodeActive())
        lines +=
            fmt::format("{}<b>{}:</b> {}", lines.empty() ? "" : "\n", Translate("UI_HEROES_IN_TEAM", heroes),
                        Translate(term + std::to_string(step++)));
    return lines;
}

std::string RaceGains(const ConfigHeroRecord& hero) {
    return Gains(GameConfigManager::configBuffRaceNew->GetConfigById(hero.races));
}
std::string ClassGains(const ConfigHeroRecord& hero) {
    return Gains(GameConfigManager::configBuffClassNew->GetConfigById(hero.classes));
}

}  // namespace talvenor
