#include <chrono>

#include "Measure.h"
#include "model/config/GameConfigManager.h"

namespace talvenor::measures {

/// All shipped tables, read once, as at the start of the game.
MEASURE("tables", "ms") {
    auto start = std::chrono::steady_clock::now();
    GameConfigManager::LoadAll();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace talvenor::measures
