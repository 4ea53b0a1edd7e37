#include <chrono>

#include "Measure.h"
#include "model/config/GameConfigManager.h"

namespace talvenor::measures {

/// Measures how long it takes to read all tables, as the game does when it starts.
MEASURE("tables", "ms") {
    auto start = std::chrono::steady_clock::now();
    GameConfigManager::LoadAll();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace talvenor::measures
