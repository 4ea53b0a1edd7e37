#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/HeroStatus.h"

namespace talvenor {

struct HeroGearInfo;

/// A hero or enemy, with its state before or after a battle.
struct BattleHeroInfo {
    int idx = 0;  // slot in the formation; -1: none
    int id = 0;
    Text instanceId;
    int level = 0, tier = 0, division = 0;
    List<std::shared_ptr<HeroGearInfo>> listGearEquipped = kEmpty;
    float hpPercent = 1;  // share of its maximum
    int mana = 0;         // fury
    HeroStatus status{};
    int levelStrengthen = 0;
    float damageBoostPercent = 0;
    int signatureLevel = -1;  // -1: no signature
    int levelTree = 0;        // rank of the elder tree
    int skinId = 0;
};

using HeroTeam = Map<int, std::shared_ptr<BattleHeroInfo>>;  // by slot
using HeroTeams = Map<int, HeroTeam>;                        // by number of the team

}  // namespace talvenor
