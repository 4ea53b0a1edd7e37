#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {
enum class GameMode : int;
struct BattleHeroInfo;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Counts the use of rented heroes in a fight of a run. They can help in one such fight of each mode a week.
void CountRentedHeroes(StoredPlayer& player, GameMode mode,
                       const List<std::shared_ptr<BattleHeroInfo>>& party);

}  // namespace talvenor::backend
