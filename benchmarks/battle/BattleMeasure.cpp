#include <algorithm>
#include <chrono>
#include <stdexcept>
#include <vector>

#include "Measure.h"
#include "battle/SevenAgainstSeven.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"

using namespace talvenor;
using namespace talvenor::measures;

namespace {

constexpr int kFight = 90;  // seconds, after which a battle is lost

/// Begins a battle with synergies, signature items, talents and elder trees, because these take time, too.
GameManager& Begin(uint64_t seed) {
    return BeginBattle({.seed = seed, .signatureLevel = 30, .hasElderTree = true});
}

/// Lets the battle go on, and returns how long that takes, without the time of the measure itself. Heals all
/// units again and again, because a fight gets cheaper with each unit that dies.
double FightOn(int seconds) {
    double spent = 0;
    for (int quarter = 0; quarter < seconds * 4; ++quarter) {
        for (const Ref<CCharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
            if (unit) unit->SetCurrentHp(static_cast<float>(unit->MaxHP()));
        const auto start = std::chrono::steady_clock::now();
        for (int step = 0; step < 15; ++step) Loop::Run(1.0 / 60);
        spent += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }
    return spent;
}

}  // namespace

MEASURE("battle", "x real time") {
    constexpr int kBattles = 25;
    std::vector<double> spent;
    for (uint64_t seed = 1; seed <= kBattles; ++seed) {
        const GameManager& battle = Begin(seed);
        spent.push_back(FightOn(kFight));
        for (const Ref<AIController>& unit : battle.heroesManager->listHeroOnBoard)
            if (!unit || unit->Character()->IsDied()) throw std::runtime_error("a unit has died");
    }
    Loop::Reset();
    std::ranges::sort(spent);
    return kFight / spent[kBattles / 2];
}

// Fights the same battle twice. The second time, memory from the first should be enough. Counts only after a
// minute, when all units have used all their abilities.
MEASURE("battle-allocations", "in a step", 0) {
    constexpr int kWarm = 60, kCounted = 10;  // seconds
    double allocations = 0;
    for (int i = 0; i < 2; ++i) {
        const GameManager& battle = Begin(1);
        FightOn(kWarm);
        allocations = AllocationsOf([&] { FightOn(kCounted); });
        if (battle.isEndGame) throw std::runtime_error("the battle was over too soon");
    }
    Loop::Reset();
    return allocations / (kCounted * 60);
}
