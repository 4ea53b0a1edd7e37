#pragma once

#include <memory>

#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {
struct BattleHeroInfo;
struct MatrixMode;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// One of the player's heroes, or one that he has rented, when it joins a run. Null when there is no such
/// hero.
std::shared_ptr<BattleHeroInfo> RunHero(const StoredPlayer& player, const Text& id);
/// The team that goes on; whoever is new in the run is as the others are by now.
void SaveTeam(const StoredPlayer& player, MatrixMode& run, const Map<int, Text>& team);

}  // namespace talvenor::backend
