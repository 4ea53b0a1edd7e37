#pragma once

#include <string>

#include "model/heroes/ERace.h"

namespace talvenor {

class SceneObject;
struct ConfigHeroRecord;

// What a side gains by its heroes of this one's race, or class: a line for each step, with how many it takes.

/// Races also counter others: whom this one hurts more, and by how much.
std::string CounteredRaces(ERace race);
/// With that in the last line.
std::string RaceGains(const ConfigHeroRecord& hero);
std::string ClassGains(const ConfigHeroRecord& hero);

// The same in a bubble beside an icon, below the name of the race or class.
void TellRaceGains(const ConfigHeroRecord& hero, const SceneObject& icon);
void TellClassGains(const ConfigHeroRecord& hero, const SceneObject& icon);

}  // namespace talvenor
