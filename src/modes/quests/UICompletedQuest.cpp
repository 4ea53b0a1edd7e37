#include "modes/quests/UICompletedQuest.h"

#include <algorithm>
#include <vector>

#include "battle/BattleMode.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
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
    return (!mode.questNamePart.empty() && quest.name.find(mode.questNamePart) != quest.name.npos) ||
           std::ranges::count(mode.questGoals, quest.AchievementID) > 0;
}

/// Resets the known progress when the quests of a new day or week have begun.
void ResetForNewPeriod(UICompletedQuest::Line& known, const UICompletedQuest::Line& line) {
    if (!known || !line || known->expiredAt == line->expiredAt) return;
    known = std::make_shared<QuestLineModel>(QuestLineModel{.expiredAt = line->expiredAt});
    for (const auto& quest : line->quests)
        if (quest) known->quests.push_back(std::make_shared<Quest>(Quest::Make(quest->Id())));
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
    ResetForNewPeriod(before.DailyQuests, daily);
    ResetForNewPeriod(before.WeeklyQuests, weekly);
    for (const Line& line : {daily, weekly, process}) {
        for (const auto& quest : line ? line->quests : List<std::shared_ptr<Quest>>()) {
            const auto* record = quest ? GameConfigManager::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
            const auto known = record ? before.GetQuest(quest->Id()) : nullptr;
            if (!known || !BelongsTo(*record, BattleMode::Of(gameMode))) continue;
            const int from = ProgressStart(*record), need = record->need - from;
            const auto counted = [&](int progress) { return std::clamp(progress - from, 0, need); };
            const int done = counted(quest->Done());
            if (done == counted(known->Done())) continue;
            rows.push_back({Translate("UI_WITH_NOTE", DescriptionOf(*record), Format("{0}/{1}", done, need)),
                            done == need});
            before.SetQuest(quest->Id(), quest->Done());
        }
    }
    const auto unfinished = std::ranges::stable_partition(rows, &Row::isComplete);
    std::reverse(rows.begin(), unfinished.begin());  // the latest on top
    questItems->SetActive(!rows.empty());
    Rows(questItems, rows.size(), [&](int i, CompletedQuestRow& row) {
        row.txt_complete->SetText(rows[i].text);
        row.txt_complete->SetColor(Theme::ColorOf(rows[i].isComplete ? "grown" : "text"));
        row.img_complete->SetActive(rows[i].isComplete);
        row.img_complete->Parent()->SetActive(gameMode != GameMode::DUNGEON);
    });
}

}  // namespace talvenor
