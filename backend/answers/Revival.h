#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {
struct BattleHeroInfo;
}

namespace talvenor::backend {

/// Who comes back where a run revives somebody: the best of the fallen. When nobody has fallen, whoever is
/// hurt most. Null for an empty party.
std::shared_ptr<BattleHeroInfo> WhoToRevive(const List<std::shared_ptr<BattleHeroInfo>>& party);

}  // namespace talvenor::backend
