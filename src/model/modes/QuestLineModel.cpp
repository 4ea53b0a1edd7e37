#include "model/modes/QuestLineModel.h"

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "model/modes/Quest.h"

namespace talvenor {

DESCRIBE(QuestLineModel, Member<&Self::quests>("q"), Member<&Self::expiredAt>("e"),
         Member<&Self::openedChests>("o"), Member<&Self::myQuestPoint>("m"));

std::shared_ptr<Quest> QuestLineModel::GetQuest(int questId) const {
    return FindBy(quests, &Quest::Id, questId);
}

}  // namespace talvenor
