#include "model/modes/QuestState.h"

#include <algorithm>
#include <tuple>

#include "engine/core/Log.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"

namespace talvenor {

QuestState StateOf(const Quest& quest, const ConfigQuestRecord& record, int stage) {
    if (record.isDisable == 1) return QuestState::Disabled;
    if (stage < record.StageRequire()) return QuestState::Locked;
    if (quest.IsClaimed()) return QuestState::Claimed;
    return quest.Done() >= record.need ? QuestState::Finished : QuestState::InProgress;
}

std::vector<ListedQuest> InOrder(const QuestLineModel& line, int stage) {
    std::vector<ListedQuest> quests;
    for (const auto& quest : line.quests) {
        if (!quest) continue;
        if (const auto* record = GameConfigManager::ConfigQuest->GetConfigById(quest->Id()))
            quests.push_back({quest, record});
        else
            LogError("QuestConfig not found, id={}", quest->Id());
    }
    const auto place = [stage](const ListedQuest& listed) {
        using State = QuestState;
        constexpr State kOrder[] = {State::Finished, State::InProgress, State::Locked, State::Disabled,
                                    State::Claimed};
        const State state = StateOf(*listed.quest, *listed.record, stage);
        return std::tuple(std::ranges::find(kOrder, state) - kOrder,
                          state == State::Locked ? listed.record->StageRequire() : 0, listed.record->id);
    };
    std::ranges::stable_sort(quests, {}, place);
    return quests;
}

}  // namespace talvenor
