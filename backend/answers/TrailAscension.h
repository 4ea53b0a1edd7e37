#pragma once

#include <vector>

#include "Answers.h"
#include "model/modes/TrailAscensionInfo.h"

// What the answers about the trail share.
namespace talvenor::backend {

TrailAscensionInfo TrailOf(const StoredPlayer& player);
/// Also on the board of the trail.
void Keep(StoredPlayer& player, const TrailAscensionInfo& trail);
/// A floor is won, with what that has earned.
void Clear(TrailAscensionInfo& trail, int floor, const List<int>& earned);
/// The players of his server, the most chests first. Who has been away since a former month has none in this.
std::vector<StoredPlayer*> TrailRanking(const StoredPlayer& asking, PlayerStore& players);

}  // namespace talvenor::backend
