#include "modes/matrix/PopupMatrixStageInfo.h"

#include <fmt/core.h>

#include <string>
#include <utility>
#include <vector>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/MatrixMessages.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/UIMatrixStageSelection.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"

namespace talvenor {

using News = GameMatrixMessageType;

DESCRIBE(UIMatrixStageComp,
         MEMBERS(imgStage, txtStageName, pnlRewardProgress, txtRewardProgress, imgStageLocked, imgNoti,
                 imgUnderWay), Operation<&Self::OnClickedSelect>());
DESCRIBE(UIMatrixStageRequirement, Extends<OverPanel>(),
         MEMBERS(txtStageName, txtUnlockAt, imgTickUnlockAt, pnlProgression, txtProgression,
                 imgTickProgression));
DESCRIBE(PopupMatrixStageInfo, Extends<UIDialog>(), Member<&Self::stageContent>().Rows<UIMatrixStageComp>(),
         MEMBERS(stageSelection, stageRequirement));

// --- A card

bool UIMatrixStageComp::IsLocked(const Stage& stage) {
    return !MatrixGameManager::RunOrEmpty().IsStageUnlocked(Me().Statistic.Stage, stage.stage);
}

void UIMatrixStageComp::LoadUI(const Stage& stage) {
    const MatrixMode& run = MatrixGameManager::RunOrEmpty();
    const bool isLocked = IsLocked(stage);
    const float progress = run.GetStageProgression(stage.stage);
    Owner().Get<Image>()->SetPicture("door_" + ToLower(stage.plane));
    txtStageName->SetText(Translate(stage.title));
    imgStage->SetPicture(SpriteResource::GetSprite(stage.icon));
    imgStage->SetMaterial(isLocked ? SpriteResource::UIGrayScale : nullptr);
    imgStageLocked->SetActive(isLocked);
    imgUnderWay->SetActive(run.CurrentStage() == stage.stage);
    pnlRewardProgress->Owner().SetActive(!isLocked);
    pnlRewardProgress->SetValue(progress);
    txtRewardProgress->SetText(WithUnit(fmt::format("{:.0f}", progress * 100), "%"));
    imgNoti->SetActive(!isLocked && !run.IsStageNotified(stage.stage));
    if (std::exchange(prevStageLocked_, isLocked) && !isLocked) PlayUnlock();
}

/// Lets the lock shake and vanish, and then the picture pop up.
void UIMatrixStageComp::PlayUnlock() {
    constexpr float kShakes = 0.6f, kGoes = 0.25f;
    const Ref<SceneObject> lock = imgStageLocked;
    lock->SetActive(true);
    Tween::Sequence(lock)
        .Append(Tween::ShakeRotation(lock, 20, kShakes))
        .Append(Tween::ScaleTo(lock, 0, kGoes))
        .OnComplete([lock] {
            lock->SetActive(false);
            lock->transform.SetLocalScale(Vector3(1));
        });
    Tween::PunchScale(&imgStage->Owner(), Vector3(0.15f), kShakes, 4).Delayed(kShakes + kGoes);
}

void UIMatrixStageComp::LoadUIEmpty() {
    Owner().Get<Image>()->SetPicture("door_moon");
    txtStageName->SetText(Translate("UI_COMING_SOON"));
    imgStage->SetPicture(SpriteResource::GetSprite("icon_matrix"));
    imgStage->SetMaterial(SpriteResource::UIGrayScale);
    imgStageLocked->SetActive(true);
    for (SceneObject* hidden : {&pnlRewardProgress->Owner(), imgNoti.Get(), imgUnderWay.Get()})
        hidden->SetActive(false);
}

void UIMatrixStageComp::OnClickedSelect() {
    if (OnSelect) OnSelect();
}

// --- What unlocks a stage

void UIMatrixStageRequirement::ShowUI(const ConfigMatrixGameModeRecord& stage) {
    const auto* before = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(stage.stage - 1);
    Open();
    txtStageName->SetText(Translate(stage.title));
    txtUnlockAt->SetText(UnlockText(stage.unlockAt));
    imgTickUnlockAt->SetActive(Me().Statistic.Stage >= stage.unlockAt);
    pnlProgression->SetActive(before != nullptr);
    if (!before) return;
    constexpr float kEnough = MatrixMode::kProgressionToOpenNext;
    txtProgression->SetText(Translate("UI_COMPLETE_MATRIX_STAGE_PROGRESSION",
                                      static_cast<int>(kEnough * 100 + 0.5f), Translate(before->title)));
    imgTickProgression->SetActive(MatrixGameManager::RunOrEmpty().GetStageProgression(before->stage) >=
                                  kEnough);
}

// --- The list

void PopupMatrixStageInfo::Shown() {
    Messages::ListenWhileShown<&PopupMatrixStageInfo::Setup>(News::OnMatrixDoneAdventuring,
                                                             News::OnMarkAsReadMatrixStage, this);
    stageSelection->Owner().SetActive(false);
    stageRequirement->HideUI();
    stageSelection->onFinished = [this] { stageSelection->Owner().SetActive(false); };
    Setup();
}

void PopupMatrixStageInfo::Setup() {
    std::vector<const ConfigMatrixGameModeRecord*> stages;
    for (const auto* stage : GameConfigManager::ConfigMatrixGameMode->Records())
        if (stage->stage < ConfigMatrixGameModeRecord::kFirstEventStage) stages.push_back(stage);
    Rows(stageContent, stages.size() + 1, [&](int i, UIMatrixStageComp& card) {
        if (std::cmp_equal(i, stages.size())) {
            card.LoadUIEmpty();
            card.OnSelect = [] { ShowFloatingText("UI_MATRIX_UPCOMING_ADVENTURE"); };
            return;
        }
        card.LoadUI(*stages[i]);
        card.OnSelect = [this, stage = stages[i]] { OnSelectStage(*stage); };
    });
}

void PopupMatrixStageInfo::OnSelectStage(const ConfigMatrixGameModeRecord& stage) {
    if (UIMatrixStageComp::IsLocked(stage)) return stageRequirement->ShowUI(stage);
    stageSelection->ShowUI(stage);
    if (!MatrixGameManager::RunOrEmpty().notifiedStages.Contains(stage.stage)) MarkAsRead(stage.stage);
}

void PopupMatrixStageInfo::MarkAsRead(int stage) {
    ServerAPINetwork::Tell(MatrixMarkAsReadRequest{.matrixStage = stage},
                           [](auto&, auto&) { Messages::Send(News::OnMarkAsReadMatrixStage); });
}

}  // namespace talvenor
