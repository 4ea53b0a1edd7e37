#pragma once

#include <string>

namespace talvenor {

struct ConfigHeroRecord;

// What a side gains by its heroes of this one's race, or class: a line for each step, with how many it takes.

std::string RaceGains(const ConfigHeroRecord& hero);
std::string ClassGains(const ConfigHeroRecord& hero);

}  // namespace talvenor
