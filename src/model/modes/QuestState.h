#pragma once

#include <memory>
#include <vector>

#include "engine/describe/Enum.h"

namespace talvenor {

struct ConfigQuestRecord;
struct Quest;
struct QuestLineModel;
struct Quest;

/// How far a quest is. Whoever may not begin it yet sees it locked, whatever has been counted.
ENUM(QuestState, int, Disabled, Locked, Claimed, Finished, InProgress)

QuestState StateOf(const Quest& quest, const ConfigQuestRecord& record, int stage);

/// The quests of a line as lists show them: what can be claimed first, what has been claimed last.
struct ListedQuest {
    std::shared_ptr<Quest> quest;
    const ConfigQuestRecord* record;
};
std::vector<ListedQuest> InOrder(const QuestLineModel& line, int stage);

}  // namespace talvenor
