#pragma once

#include <stdexcept>
#include <string>

#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

/// Returns the id of a line's first quest for an action or a goal, such as "LevelUpHero", or of the one that
/// needs it so often.
inline int QuestId(std::string_view line, std::string_view deed, int need = 0) {
    for (const ConfigQuestRecord* quest : GameConfigManager::ConfigQuest->Records())
        if (quest->line == line && (quest->action == deed || quest->achievementId == deed) &&
            (need == 0 || quest->need == need))
            return quest->id;
    throw std::runtime_error("no " + std::string(line) + " quest for " + std::string(deed));
}

}  // namespace talvenor
