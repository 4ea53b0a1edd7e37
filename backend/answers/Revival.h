#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {
enum class GameMode : int;
struct BattleHeroInfo;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Returns the hero whom a run revives: the best dead one, or else the one with the least health. Ignores
/// heroes whom the player can't send any more; returns null if nobody is left.
std::shared_ptr<BattleHeroInfo> WhoToRevive(const StoredPlayer& player, GameMode mode,
                                            List<std::shared_ptr<BattleHeroInfo>> party);

}  // namespace talvenor::backend
