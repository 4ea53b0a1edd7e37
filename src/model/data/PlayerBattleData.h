#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

// Saved teams as the account service sends them. Gears and skins name their hero by its instance id, `hid`.

struct PlayerBattleHeroData {
    int idx = 0;               // its slot
    Text id, ins;              // catalog id and instance id
    int lv = 0, t = 0, d = 0;  // level, tier, division
    int f = 0;                 // which of three teams
    int sig = 0;               // level of the signature item
    int levelTree = 0, skin = 0;
};
struct PlayerBattleGearData {
    Text hid, id;
    int s = 0;  // stars
    int r = 0;  // the race that gets a bonus from it
    int t = 0;  // tier of its enhancement stone
};
struct PlayerBattleSkinData {
    Text hid;
    int id = 0;
};
struct PlayerBattleDataResult {
    List<PlayerBattleHeroData> heroes = kEmpty;
    List<PlayerBattleGearData> gears = kEmpty;  // and artifacts
    int levelStrengthen = 0;
    List<PlayerBattleSkinData> skins = kEmpty;
};

struct PlayerBattleDataParam {
    Text id;     // whose team
    int gm = 0;  // a GameMode
};

}  // namespace talvenor
