#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct ClanTowerDefenseBasePlayer;
struct PublicPlayer;

/// The teams that defend the clan in its war.
namespace DefenceTeams {

/// Whose it is, and how strong.
PublicPlayer DefenderOf(const ClanTowerDefenseBasePlayer& base);
/// Of a tower that nobody defends yet: the server tells of none.
List<std::shared_ptr<ClanTowerDefenseBasePlayer>> FreeBases(int tower);

// Everybody may do this to his own team, leaders to all. The news of it may come before the answer, so only
// what still stands as it did is changed here.

/// To another base; a team that stands there changes places with it. `moved` runs after that.
void Move(int tower, int defBase, int towerTarget, int defBaseTarget, std::function<void()> moved = {});
void Withdraw(int tower, int defBase);

}  // namespace DefenceTeams
}  // namespace talvenor
