#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {
enum class GameMode : int;
struct BattleHeroInfo;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Call this after a fight of a run. Rented heroes can help in one fight of each mode a week, all together.
/// Then their places are free again.
void CountRentedHeroes(StoredPlayer& player, GameMode mode, const List<std::shared_ptr<BattleHeroInfo>>& party);

}  // namespace talvenor::backend
