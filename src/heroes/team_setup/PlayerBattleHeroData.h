#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// A hero of another player's team, as the account service tells of it.
struct PlayerBattleHeroData {
    int idx = 0;  // its slot
    Text id;      // in the catalog
    Text ins;     // of this very hero
    int lv = 0, t = 0, d = 0;
    int f = 0;  // which of the player's teams
    int sig = 0;
    int levelTree = 0;
    int skin = 0;
};

/// What one of them wears.
struct PlayerBattleSkinData {
    Text hid;
    int id = 0;
};

}  // namespace talvenor
