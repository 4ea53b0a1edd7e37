#include "app/tutorial/TutorialManager.h"

#include <algorithm>

#include "app/tutorial/PopupGuide.h"
#include "app/tutorial/TutorialPlayerData.h"
#include "app/tutorial/TutorialStepController.h"
#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/describe/Copy.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "foundation/GameSpeed.h"
#include "model/heroes/SavedTeams.h"
#include "modes/ModeSignals.h"
#include "net/accounts/PFClientHelper.h"
#include "platform/GameAnalytic.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(TutorialManager, MEMBERS(popupGuide, handDragGuide, blockRaycastObject),
         Member<&Self::firstLoseTutorial>().Outside(), Member<&Self::becomeCastleLord>().Outside());

void TutorialManager::Open() { SceneObject::Copy(Resources::Load<SceneObject>("Tutorial/TutorialManager")); }

void TutorialManager::OnCreated() {
    ManualSingletonMono::OnCreated();
    Messages::Listen<&TutorialManager::OnResetGame>(MessageType::OnResetGame, this);
    Messages::Listen<&TutorialManager::LoadTutorialOfStage>(MessageType::OnCompletedChangeNextChapter,
                                                            MessageType::OnRetryGame, this);
    Messages::Listen<&TutorialManager::OnTriggerCompletedMainStep>(MessageType::OnTriggerCompletedMainStep,
                                                                   this);
    UIDialogManager::Instance().OnShowDialog.Add<&TutorialManager::OnShowDialog>(this);
    UIDialogManager::Instance().OnCloseDialog.Add<&TutorialManager::OnCloseDialog>(this);
    for (const std::string& path : Assets::PathsBelow("Tutorial/MainStep"))
        if (auto tutorial = Assets::Load<TutorialStepController>(path)) allMainTutorial_.push_back(tutorial);
    std::ranges::stable_sort(allMainTutorial_, {}, [](const auto& tutorial) { return tutorial->id; });
}

/// Ends the tutorial if a dialog says why the game can't go on, because nothing may cover that dialog.
void TutorialManager::OnShowDialog(UIDialogName name) {
    if (UIDialogManager::BlocksGame(name)) Destroy(&Owner());
}

/// Begins the tutorial again if the player leaves its page for the menu, so that it leads back to that page.
/// A battle also closes the page where its team is set up, but then the tutorial goes on in the battle.
void TutorialManager::OnCloseDialog(UIDialogName name) {
    const bool isInMenu = static_cast<bool>(Scenes::Find("uiContent"));
    if (currentTutorial_ && currentTutorial_->page == name && isInMenu) Begin(currentTutorial_);
}

void TutorialManager::OnDestroyed() {
    UndoSteps();
    ManualSingletonMono::OnDestroyed();
}

/// Creates a team of the two first heroes for a player who has never saved a team.
static void FillFirstFormation(ClientDataPlayer& me) {
    std::shared_ptr<CampaignFormation>& formation = me.Data.KeyFormation.camp;
    if (!formation) formation = std::make_shared<CampaignFormation>();
    if (!formation->l.IsNull()) return;
    formation->l = kEmpty;
    for (const auto& [slot, hero] : {std::pair{0, "hero_Durin"}, {2, "hero_Kha"}})
        if (const Items owned = me.Inventory.FindFromItemId(hero); !owned.empty())
            formation->l[slot] = owned[0]->ItemInstanceId;
}

/// Begins the tutorial. Before the first frame, its steps wouldn't find all objects of the scene.
void TutorialManager::OnFirstFrame() {
    if (ClientDataPlayer* me = PlayerMe()) FillFirstFormation(*me);
    stage_ = GameManager::GetCurrentStageId();
    constexpr int kFirstStage = 101;
    if (stage_ == kFirstStage) PFClientHelper::UpdateProfileLanguage(Text(Language::CurrentCode()));
    LoadTutorialByStage(stage_);
}

void TutorialManager::OnFrame() {
    if (currentTutorial_) currentTutorial_->OnUpdate();
    // The back key would lead away from what the player has to tap, or open something below the text.
    UIManager::Instance().IsDisableEscape = isEscapeDisabled_ || popupGuide->IsAsking();
}

bool TutorialManager::IsTalking() const { return popupGuide && popupGuide->rectTransContent->IsShown(); }

void TutorialManager::LoadTutorialByStage(int stage) {
    popupGuide->HideHandGuide();
    const auto found = std::ranges::find(allMainTutorial_, stage, [](const auto& t) { return t->id; });
    Ref<TutorialStepController> tutorial = found == allMainTutorial_.end() ? nullptr : *found;
    if (!tutorial) {  // takes the latest tutorial before this stage, if the player has never begun it
        const auto latest = FindLatestTutorialStageCompleted(stage);
        if (latest && !latest->listStep.empty() &&
            TutorialPlayerData::NetData().stepCompleted < latest->listStep[0].stepId)
            tutorial = latest;
    }
    if (tutorial && std::ranges::none_of(tutorial->listStep, &TutorialStepData::IsWanted)) tutorial = nullptr;
    if (!tutorial) {
        UndoSteps();
        currentTutorial_ = nullptr;
        return;
    }
    GameAnalytic::TutorialBegin(tutorial->id);
    Begin(tutorial);
}

Ref<TutorialStepController> TutorialManager::FindLatestTutorialStageCompleted(int stage) const {
    if (allMainTutorial_.empty()) return nullptr;
    Ref<TutorialStepController> latest = allMainTutorial_.front();
    for (const auto& tutorial : allMainTutorial_)
        if (tutorial->id < stage) latest = tutorial;
    return latest;
}

bool TutorialManager::LoadSubTutorial(const Ref<TutorialStepController>& stepController) {
    if (!stepController || !stepController->subTut.isSubTutorial) return false;
    const auto [first, last] = stepController->subTut.rangeStageRequired;
    if (stage_ < first || stage_ > last) return false;
    Begin(stepController);
    return true;
}

void TutorialManager::Begin(const Ref<TutorialStepController>& original) {
    UndoSteps();
    copies_.push_back(Copy(*original));
    currentTutorial_ = dynamic_cast<TutorialStepController*>(copies_.back().get());
    currentTutorial_->Init();
}

void TutorialManager::SetTimeScale(float scale) { GameSpeed::Instance().SetForTutorial(scale); }
void TutorialManager::SetDisableEscape(bool disabled) {
    UIManager::Instance().IsDisableEscape = isEscapeDisabled_ = disabled;
}
void TutorialManager::SetTouchesBlocked(bool blocked) { blockRaycastObject->SetActive(blocked); }

/// Undoes what steps have done to the game, or else a tutorial that ends half-way could leave the screen
/// blocked.
void TutorialManager::UndoSteps() {
    if (currentTutorial_) currentTutorial_->Clear();
    SetTimeScale(1);
    SetDisableEscape(false);
    if (blockRaycastObject) SetTouchesBlocked(false);
    if (handDragGuide) handDragGuide->SetActive(false);
    if (popupGuide) popupGuide->Hide();
}

void TutorialManager::OnResetGame(const ResetParam& battle) {
    if (battle.result == BattleResult::LOSE) {
        // Players who have followed the advice in the result dialog (mode NONE) need no more of it. Defeats
        // by bosses don't count, because bosses are never beaten.
        if (battle.gameMode != GameMode::NONE && !BattleMode::Of(battle.gameMode).HasBoss())
            LoadSubTutorial(firstLoseTutorial);
        return;
    }
    LoadTutorialOfStage();
}

void TutorialManager::LoadTutorialOfStage() {
    stage_ = GameManager::GetCurrentStageId();
    LoadTutorialByStage(stage_);
}

void TutorialManager::OnTriggerCompletedMainStep(const Ref<TutorialStepController>& tutorial) {
    popupGuide->HideHandGuide();
    if (tutorial) tutorial->EndMainStep();
}

}  // namespace talvenor
