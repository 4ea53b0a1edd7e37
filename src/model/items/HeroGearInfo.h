#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// A gear or an artifact that a hero wears in battle.
struct HeroGearInfo {
    int idx = 0;
    int id = 0;
    int lv = 0;  // stars
    int rarity = 0;
    bool isRaceBonus = false;
    int tier = 0;  // of its enhancement stone
};

struct GearRaceBonus {
    Text itemId;
    int raceBonus = 0;  // Beast 0, Elf 1, Goblin 2, Human 3, Undead 4, Demon 5, God 6, Naga 7
};

}  // namespace talvenor
