#pragma once

#include <string>

namespace talvenor {

/// What a side gains by its heroes of a race or class, such as "RACE_Elf": a line for each step.
std::string StepsOfSynergy(const std::string& synergy);

}  // namespace talvenor
