#pragma once

#include <vector>

#include "Answers.h"
#include "model/modes/TrailAscensionInfo.h"

// What the answers about the trail share.
namespace talvenor::backend {

TrailAscensionInfo TrailOf(const StoredPlayer& player);
/// Saves the trail, and its points for the leaderboard.
void Keep(StoredPlayer& player, const TrailAscensionInfo& trail);
/// Makes the trail's enemies as strong as the player, until he has won the first floor.
void UpdateTrailEnemies(StoredPlayer& player);
/// Marks a floor as won, with the chests that this has earned.
void Clear(TrailAscensionInfo& trail, int floor, const List<int>& earned);
/// Returns the players on the server of `asking` who have won chests this month, those with the most first.
std::vector<StoredPlayer*> TrailRanking(const StoredPlayer& asking, PlayerStore& players);

}  // namespace talvenor::backend
