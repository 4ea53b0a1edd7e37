#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {
enum class GameMode : int;
struct BattleHeroInfo;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Call this after a fight of a run. A rented hero can help in one such fight each week, then his place is
/// free again.
void CountRentedHeroes(StoredPlayer& player, GameMode mode, const List<std::shared_ptr<BattleHeroInfo>>& party);

}  // namespace talvenor::backend
