#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {
enum class GameMode : int;
struct BattleHeroInfo;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Who comes back where a run revives somebody: the best of the fallen. When nobody has fallen, whoever is
/// hurt most. It is never a hero whom the player can't send any more; null when there is no other.
std::shared_ptr<BattleHeroInfo> WhoToRevive(const StoredPlayer& player, GameMode mode,
                                            List<std::shared_ptr<BattleHeroInfo>> party);

}  // namespace talvenor::backend
