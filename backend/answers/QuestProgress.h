#pragma once

namespace talvenor {
struct ConfigQuestRecord;
struct Quest;
struct QuestLineModel;
struct QuestLinePlace;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// Returns whether the server counts what a quest asks for.
bool CanBeDone(const ConfigQuestRecord& quest);

/// Replaces a claimed goal by the next one of its chain, if there is one. It goes on counting from there.
void GoOn(const QuestLineModel& line, Quest& goal);

/// Returns whether a quest line is open. The days of the boot camp open one after another and end together.
bool IsOpen(const StoredPlayer& player, const QuestLinePlace& line);

}  // namespace talvenor::backend
