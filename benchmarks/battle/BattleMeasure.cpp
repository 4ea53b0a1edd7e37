#include <chrono>
#include <stdexcept>

#include "Measure.h"
#include "battle/SevenAgainstSeven.h"
#include "battle/units/CCharacter.h"
#include "battle/units/CCharacterManager.h"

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
        GameManager& battle = BeginBattle({.seed = seed});
        spent += SecondsOfFight(battle, 90 * 60);
        fought += battle.Steps() / 60.0;
    }
    Loop::Reset();
    return fought / spent;
}

// Warm is a fight once everybody has used all he has, so nobody may fall before. What the first fight has
// taken the second one has to make do with.
MEASURE("battle-allocations", "in a step", 0) {
    constexpr int kWarm = 60, kCounted = 10;  // seconds
    double allocations = 0;
    for (int i = 0; i < 2; ++i) {
        GameManager& battle = BeginBattle({.seed = 1, .signatureLevel = 30});
        const auto fight = [&](int seconds) {
            for (int quarter = 0; quarter < seconds * 4; ++quarter) {
                for (const Ref<CCharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
                    if (unit) unit->SetCurrentHp(static_cast<float>(unit->MaxHP()));
                SecondsOfFight(battle, 15);
            }
        };
        fight(kWarm);
        allocations = AllocationsOf([&] { fight(kCounted); });
        if (battle.isEndGame) throw std::runtime_error("the battle was over too soon");
    }
    Loop::Reset();
    return allocations / (kCounted * 60);
}
