#pragma once

#include <stdexcept>

#include "battle/GameManager.h"
#include "config/GameConfigManager.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

/// Seven against seven with all their skills, even enough to last.
inline GameManager& BeginBattle(uint64_t seed) {
    constexpr int kTeams[2][7] = {{1, 2, 6, 11, 9, 16, 15}, {35, 31, 55, 3, 19, 13, 72}};
    PlatformUtils::isHeadless = true;
    Loop::Reset();
    static const bool isLoaded = (GameConfigManager::LoadAll(), true);
    if (!isLoaded) throw std::runtime_error("no tables");
    Random::Battle().Seed(seed);
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    GameManager& battle = *GameManager::instance;
    for (int side = 0; side < 2; ++side)
        for (int slot = 0; slot < 7; ++slot)
            battle.LoadAIController({.idx = slot, .id = kTeams[side][slot], .level = 60},
                                    side == 0 ? "Player" : "Enemy");
    battle.StartBattle();
    return battle;
}

}  // namespace talvenor
