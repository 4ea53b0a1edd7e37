#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"

namespace talvenor {

struct Quest;

/// A line of quests, such as those of the day.
struct QuestLineModel {
    List<std::shared_ptr<Quest>> quests = kEmpty;
    DateTime expiredAt;
    List<int> openedChests = kEmpty;  // indices of the line's chests
    int myQuestPoint = 0;             // points, which open the chests

    /// Returns a quest of the line, or null if the line doesn't have it.
    std::shared_ptr<Quest> GetQuest(int questId) const;
    bool IsOpenedChess(int chest) const { return openedChests.Contains(chest); }
    void SetOpenedChess(int chest) { openedChests.push_back(chest); }
};

}  // namespace talvenor
