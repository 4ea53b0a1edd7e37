#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct ClanTowerDefenseBasePlayer;
struct PublicPlayer;

/// The teams that defend the clan in its war.
namespace DefenceTeams {

/// Returns who defends a base, with the power of his team.
PublicPlayer DefenderOf(const ClanTowerDefenseBasePlayer& base);
/// Makes the free bases of a tower, for which the server may have sent none.
List<std::shared_ptr<ClanTowerDefenseBasePlayer>> FreeBases(int tower);

// Members may do this with their own team, leaders with all. The server's update may come before its answer;
// then these functions change nothing more.

/// Moves a team to another base; a team that stands there changes places with it. Calls `moved` after that.
void Move(int tower, int defBase, int towerTarget, int defBaseTarget, std::function<void()> moved = {});
void Withdraw(int tower, int defBase);

}  // namespace DefenceTeams
}  // namespace talvenor
