#pragma once

#include "StoredPlayer.h"

namespace talvenor::backend {

/// Takes all gear and the artifact off a hero.
void UnequipAll(StoredPlayer& player, const Text& hero);

}  // namespace talvenor::backend
