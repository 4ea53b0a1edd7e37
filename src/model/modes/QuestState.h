#pragma once

#include <memory>
#include <vector>

#include "engine/describe/Enum.h"

namespace talvenor {

struct ConfigQuestRecord;
struct Quest;
struct QuestLineModel;
struct Quest;

/// How far a quest is. It is locked until the player reaches its stage, even if progress was counted before.
ENUM(QuestState, int, Disabled, Locked, Claimed, Finished, InProgress)

QuestState StateOf(const Quest& quest, const ConfigQuestRecord& record, int stage);

/// A quest of a line with its table row. InOrder lists those to claim first, and claimed ones last.
struct ListedQuest {
    std::shared_ptr<Quest> quest;
    const ConfigQuestRecord* record;
};
std::vector<ListedQuest> InOrder(const QuestLineModel& line, int stage);

}  // namespace talvenor
