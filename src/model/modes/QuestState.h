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

/// The quests of a line in the order of lists: those to claim first, claimed ones last.
struct ListedQuest {
    std::shared_ptr<Quest> quest;
    const ConfigQuestRecord* record;
};
std::vector<ListedQuest> InOrder(const QuestLineModel& line, int stage);

}  // namespace talvenor
