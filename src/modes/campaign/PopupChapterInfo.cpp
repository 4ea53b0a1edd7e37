#include "modes/campaign/PopupChapterInfo.h"

#include <string>

#include "assets/SpriteResource.h"
#include "battle/GameManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigWorldMap.h"
#include "model/config/GameConfigManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupChapterInfo, Extends<UIDialog>(),
         MEMBERS(txtTitle, imgBanner, txtContent, txtAction, btnAdvance),
         Operation<&Self::OnClickedAction>().Button().In("btnAdvance").Caption("UI_ADVANCE_CHAPTER"));

void PopupChapterInfo::Shown() {
    const int chapter = useMockupData ? 1 : param_;
    const int current =
        GameConfigManager::configCampaignChapter->GetCurrentChapter(GameManager::GetCurrentStageId());
    const std::string term = "World Map/UI_CHAPTER_" + std::to_string(chapter);
    txtTitle->SetText(Translate(term + "_NAME"));
    txtContent->SetText(Translate(term + "_STORY"));
    const ConfigWorldMap& map = *GameConfigManager::ConfigWorldMap;
    const auto* place = map.GetConfigByChapter(chapter);
    imgBanner->SetPicture(SpriteResource::GetSprite(place ? place->imgName : map.GetMapNameById(1)));
    actionState_ = current < chapter    ? ActionState::LOCKED
                   : current == chapter ? ActionState::ADVANCE
                                        : ActionState::FINISHED;
    const bool isHere = actionState_ == ActionState::ADVANCE;
    btnAdvance->SetActive(isHere);
    txtAction->Owner().SetActive(!isHere);
    txtAction->SetText(Translate(actionState_ == ActionState::LOCKED ? "UI_LOCK" : "UI_FINISH"));
}

void PopupChapterInfo::OnClickedAction() {
    if (actionState_ != ActionState::ADVANCE) return;
    UIManager::Instance().HideDialog(UIDialogName::PopupWorldMap);
    CloseDialog();
}

}  // namespace talvenor
