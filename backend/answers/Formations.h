#pragma once

namespace talvenor::backend {

struct StoredPlayer;

/// Updates the power of a player's teams, which others see, and makes the trail's enemies as strong. Call
/// this when heroes leave a team; when they grow, it happens by itself.
void SavePowers(StoredPlayer& player);

}  // namespace talvenor::backend
