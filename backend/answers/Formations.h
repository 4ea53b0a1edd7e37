#pragma once

namespace talvenor::backend {

struct StoredPlayer;

/// Reckons anew how strong others see his teams. For heroes who leave: that the others grow is seen by
/// itself.
void SavePowers(StoredPlayer& player);

}  // namespace talvenor::backend
