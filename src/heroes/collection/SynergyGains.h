#pragma once

#include <string>
#include <vector>

#include "model/heroes/ERace.h"

namespace talvenor {

class SceneObject;
struct ConfigBuffRaceNewRecord;
struct ConfigHeroRecord;

// Texts on the advantages of races and classes, and the heroes that have them.

/// The kinds of heroes that count for a synergy. The player's newest come first.
struct SynergyHeroes {
    std::vector<const ConfigHeroRecord*> owned, missing;
};
SynergyHeroes HeroesOf(const ConfigBuffRaceNewRecord& synergy, bool isRace);

/// Returns what a step of a synergy gives, and how many heroes it takes. The first step is 0.
std::string StepGain(const ConfigBuffRaceNewRecord& synergy, int step);
/// Returns the races that this race deals more damage to, and how much more.
std::string CounteredRaces(ERace race);
/// Returns a line for each race that deals more damage to this one, with its CounteredRaces.
std::string CounteringRaces(ERace race);
/// Returns what heroes of the hero's race gain. The last line is CounteredRaces.
std::string RaceGains(const ConfigHeroRecord& hero);
std::string ClassGains(const ConfigHeroRecord& hero);

// These show the same text in a bubble beside an icon, below the name of the race or class.
void ShowRaceGains(const ConfigHeroRecord& hero, const SceneObject& icon);
void ShowClassGains(const ConfigHeroRecord& hero, const SceneObject& icon);

}  // namespace talvenor
