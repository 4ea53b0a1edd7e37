#pragma once

#include <string>

namespace talvenor::backend {

class PlayerStore;

/// Earlier versions kept each player and clan in a file of its own. At the first start of this version,
/// copies them all into the database. The files stay in the folder "old-files", as a backup.
void TakeOverFiles(PlayerStore& players, const std::string& folder);

}  // namespace talvenor::backend
