#pragma once

namespace talvenor {
struct QuestLinePlace;
}

namespace talvenor::backend {

struct StoredPlayer;

/// Returns whether a quest line is open. The days of the boot camp open one after another and end together.
bool IsOpen(const StoredPlayer& player, const QuestLinePlace& line);

}  // namespace talvenor::backend
