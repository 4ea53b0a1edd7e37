#include <chrono>
#include <stdexcept>

#include "Measure.h"
#include "battle/GameManager.h"
#include "config/GameConfigManager.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "platform/PlatformUtils.h"

using namespace talvenor;
using namespace talvenor::measures;

namespace {

/// Seven against seven with all their skills, even enough to last.
GameManager& BeginBattle(uint64_t seed) {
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

/// The measure's own time counts only while they fight.
double SecondsOfFight(GameManager& battle, int steps) {
    const auto start = std::chrono::steady_clock::now();
    for (int step = 0; step < steps && !battle.isEndGame; ++step) Loop::Run(1.0 / 60);
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

MEASURE("battle", "x real time") {
    double fought = 0, spent = 0;
    for (uint64_t seed = 1; seed <= 40 && spent < 2; ++seed) {
        GameManager& battle = BeginBattle(seed);
        spent += SecondsOfFight(battle, 90 * 60);
        fought += battle.Steps() / 60.0;
    }
    Loop::Reset();
    return fought / spent;
}

MEASURE("battle-allocations", "in a step") {
    constexpr int kSteps = 120;
    GameManager& battle = BeginBattle(1);
    SecondsOfFight(battle, 8 * 60);
    const double allocations = AllocationsOf([&] { SecondsOfFight(battle, kSteps); });
    if (battle.isEndGame) throw std::runtime_error("the battle was over too soon");
    Loop::Reset();
    return allocations / kSteps;
}
