#include <chrono>
#include <stdexcept>

#include "Measure.h"
#include "battle/SevenAgainstSeven.h"

using namespace talvenor;
using namespace talvenor::measures;

namespace {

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
    constexpr int kSteps = 300;
    GameManager& battle = BeginBattle(1);
    SecondsOfFight(battle, 20 * 60);
    const double allocations = AllocationsOf([&] { SecondsOfFight(battle, kSteps); });
    if (battle.isEndGame) throw std::runtime_error("the battle was over too soon");
    Loop::Reset();
    return allocations / kSteps;
}
