#pragma once

#include <memory>

#include "StoredPlayer.h"

namespace talvenor::backend {

/// Returns what others may know about a player: who he is, how far he has come, and his heroes, teams and
/// gear.
std::shared_ptr<SyncPlayerDataReceipt> PublicDataOf(const StoredPlayer& player);

}  // namespace talvenor::backend
