#pragma once

#include <memory>

#include "StoredPlayer.h"

namespace talvenor::backend {

/// What others may know: who somebody is, how far he has come, and his heroes with what they wear.
std::shared_ptr<SyncPlayerDataReceipt> SeenByOthers(const StoredPlayer& player);

}  // namespace talvenor::backend
