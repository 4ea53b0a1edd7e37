#pragma once

#include <string>

namespace talvenor::backend {

class PlayerStore;

/// Copies the players and clans of earlier versions into the database, if it has no players yet. Those
/// versions kept each in a file of its own.
void TakeOverFiles(PlayerStore& players, const std::string& folder);

}  // namespace talvenor::backend
