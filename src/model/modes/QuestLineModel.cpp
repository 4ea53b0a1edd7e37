#include "model/modes/QuestLineModel.h"

#include "engine/describe/Describe.h"
#include "model/modes/Quest.h"

namespace talvenor {

DESCRIBE(QuestLineModel, Member<&Self::quests>("q"), Member<&Self::expiredAt>("e"),
         Member<&Self::openedChests>("o"), Member<&Self::myQuestPoint>("m"));

std::shared_ptr<Quest> QuestLineModel::GetQuest(int questId) const {
    for (const auto& quest : quests)
        if (quest && quest->Id() == questId) return quest;
    return nullptr;
}

}  // namespace talvenor
