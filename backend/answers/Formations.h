#pragma once

namespace talvenor::backend {

struct StoredPlayer;

/// How strong others see the player's teams. Who takes a hero out of them, or can't send him any more, tells
/// them so.
void SavePowers(StoredPlayer& player);

}  // namespace talvenor::backend
