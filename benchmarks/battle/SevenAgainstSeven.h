#pragma once

#include <array>
#include <functional>
#include <stdexcept>

#include "battle/GameManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "heroes/elder_tree/ElderTreeManager.h"
#include "heroes/elder_tree/ElderTreeNode.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

/// A fight of seven heroes against seven.
struct Fight {
    uint64_t seed = 7;
    std::array<std::array<int, 7>, 2> teams{{{1, 2, 6, 11, 9, 16, 15}, {35, 31, 55, 3, 19, 13, 72}}};
    int level = 60;
    int signatureLevel = -1;    // -1: nobody has a signature item
    bool hasElderTree = false;  // on both sides, with a skill of each rank
    bool hasDisplay = false;
    /// Lets time pass before the fight: once for the scene, and once for the units.
    std::function<void()> pass = [] { Loop::Run(0.05); };
};

/// Gives each side one skill of each rank.
inline void GrowElderTrees() {
    ElderTreeManager& trees = ElderTreeManager::Instance();
    size_t rank = 0;
    for (const auto& [name, skills] : ConfigElderTreeSkill::ListAllSkill()) {
        for (const int side : {0, 1}) trees.Add(skills[(rank + side) % skills.size()].id, 3, side);
        ++rank;
    }
    trees.OnStart();
}

inline GameManager& BeginBattle(const Fight& fight) {
    PlatformUtils::isHeadless = !fight.hasDisplay;
    Loop::Reset();
    static const bool isLoaded = (GameConfigManager::LoadAll(), true);
    if (!isLoaded) throw std::runtime_error("the tables can't be read");
    Random::Battle().Seed(fight.seed);
    Scenes::Load("scene_battle");
    fight.pass();
    GameManager& battle = *GameManager::instance;
    constexpr int kTierForSignatures = 4;
    for (int side = 0; side < 2; ++side)
        for (int slot = 0; slot < 7; ++slot)
            UnitLoader::Add({.idx = slot,
                             .id = fight.teams[side][slot],
                             .level = fight.level,
                             .tier = fight.signatureLevel < 0 ? 0 : kTierForSignatures,
                             .signatureLevel = fight.signatureLevel},
                            side == 0 ? "Player" : "Enemy");
    fight.pass();
    battle.StartBattle();
    if (fight.hasElderTree) GrowElderTrees();
    return battle;
}

}  // namespace talvenor
