#pragma once

namespace talvenor {
struct ConfigQuestRecord;
struct QuestLinePlace;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Returns whether the server counts what a quest asks for.
bool CanBeDone(const ConfigQuestRecord& quest);

/// Returns whether a quest line is open. The days of the boot camp open one after another and end together.
bool IsOpen(const StoredPlayer& player, const QuestLinePlace& line);

}  // namespace talvenor::backend
