#pragma once

#include "StoredPlayer.h"

namespace talvenor::backend {

/// Takes everything off a hero.
void UnequipAll(StoredPlayer& player, const Text& hero);

}  // namespace talvenor::backend
