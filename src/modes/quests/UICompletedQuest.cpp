#include "modes/quests/UICompletedQuest.h"

#include <fmt/core.h>

#include <algorithm>
#include <vector>

#include "battle/BattleMode.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "modes/quests/QuestComp.h"
#include "net/api/APINetworkHandler.h"

namespace talvenor {

struct CompletedQuestRow : Component {
    Ref<Label> txt_complete;
    Ref<SceneObject> img_complete;
};

DESCRIBE(CompletedQuestRow, MEMBERS(txt_complete, img_complete));
DESCRIBE(UICompletedQuest, Member<&Self::questItems>().Rows<CompletedQuestRow>());

namespace {

bool BelongsTo(const ConfigQuestRecord& quest, const BattleModeTraits& mode) {
    return (!mode.questWord.empty() && quest.name.find(mode.questWord) != quest.name.npos) ||
           std::ranges::count(mode.questGoals, quest.AchievementID) > 0;
}

}  // namespace

void UICompletedQuest::Remember(const ClientDataPlayer& player) {
    const KeyActivity& quests = player.Data.KeyActivity;
    PFDataManager& seen = PFDataManager::Instance();
    seen.DailyQuests = quests.daily;
    seen.WeeklyQuests = quests.weekly;
    seen.ProcessQuests = quests.progress;
}

static void OnLogin(ClientDataPlayer& player) { UICompletedQuest::Remember(player); }
static const bool follows = (APINetworkHandler::OnFirstConnected().Add<&OnLogin>(), true);

void UICompletedQuest::LoadData(const Line& daily, const Line& weekly, const Line& process,
                                GameMode gameMode) {
    struct Row {
        std::string text;
        bool isComplete;
    };
    std::vector<Row> rows;
    PFDataManager& before = PFDataManager::Instance();
    for (const Line& line : {daily, weekly, process}) {
        for (const auto& quest : line ? line->quests : List<std::shared_ptr<Quest>>()) {
            const auto* record = quest ? GameConfigManager::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
            const auto known = record ? before.GetQuest(quest->Id()) : nullptr;
            if (!known || !BelongsTo(*record, BattleMode::Of(gameMode))) continue;
            const int from = FirstStepOf(*record), need = record->need - from;
            const auto counted = [&](int progress) { return std::clamp(progress - from, 0, need); };
            // With a new day or week it has begun anew.
            const int told = known->Done() > quest->Done() ? 0 : counted(known->Done());
            const int done = counted(quest->Done());
            if (told == done) continue;
            rows.push_back({fmt::format("{} ({}/{})", DescriptionOf(*record), done, need), done == need});
            before.SetQuest(quest->Id(), quest->Done());
        }
    }
    std::ranges::stable_partition(rows, &Row::isComplete);
    questItems->SetActive(!rows.empty());
    Rows(questItems, rows.size(), [&](int i, CompletedQuestRow& row) {
        row.txt_complete->SetText(rows[i].text);
        row.img_complete->SetActive(rows[i].isComplete && gameMode != GameMode::DUNGEON);
    });
}

}  // namespace talvenor
