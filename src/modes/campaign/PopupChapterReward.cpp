#include "modes/campaign/PopupChapterReward.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/QuestActionID.h"
#include "model/modes/QuestReward.h"
#include "modes/quests/PopupQuest.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupChapterReward, Extends<UIDialog>(), MEMBERS(txtDesc, itemGrid),
         Member<&Self::btnView, &Self::OnClickedView>());

const ConfigQuestRecord* PopupChapterReward::QuestOf(int chapter) {
    const auto& quests = GameConfigManager::ConfigQuest->Records();
    const auto quest = std::ranges::find_if(quests, [&](const ConfigQuestRecord* record) {
        return record->AchievementID == AchievementID::CompleteChapter && record->need == chapter;
    });
    return quest == quests.end() ? nullptr : *quest;
}

void PopupChapterReward::Shown() {
    const auto* quest = QuestOf(GameManager::GetCurrentStageId() / 100);
    txtDesc->Owner().SetActive(quest);
    itemGrid->Owner().SetActive(quest);
    if (!quest) return;
    const auto* stage =
        GameConfigManager::configCampaignChapter->GetConfigById(GameManager::GetCurrentStageId());
    txtDesc->SetText(Translate(
        stage && stage->IsInterstitialStage() ? "UI_CHAPTER_REWARD_WAITS" : "UI_COMPLETE_CHAPTER_FOR_REWARD",
        quest->need));
    itemGrid->SetGiftPack(QuestReward(*quest));
    for (const auto& cell : itemGrid->listComps) {
        if (!cell->Item()->itemID.starts_with("hero_")) continue;
        cell->Owner().SetSiblingIndex(0);
        break;
    }
}

void PopupChapterReward::OnClickedView() {
    CloseDialog();
    OpenDialog<PopupQuest>({PopupQuest::Tab::Progress});
}

}  // namespace talvenor
