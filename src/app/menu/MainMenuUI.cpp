#include "app/menu/MainMenuUI.h"

#include "app/ConfirmQuit.h"
#include "app/ZKAndroidUpdate.h"
#include "app/tutorial/TutorialManager.h"
#include "assets/audio/SfxManager.h"
#include "battle/BattleScene.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/hud/MainGameUI.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "foundation/QEVGameConst.h"
#include "heroes/test_hero/TestHeroManager.h"
#include "model/config/GameConfigManager.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/IdleBattleManager.h"
#include "modes/campaign/UIBattleTab.h"
#include "platform/FrameRateSettings.h"
#include "platform/GameAnalytic.h"
#include "platform/RewardedAds.h"
#include "platform/UICachedDataManager.h"
#include "ui/Afterimage.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/menu/MainTabsController.h"
#include "ui/menu/MenuSignals.h"
#include "ui/menu/MenuSlideButtonController.h"

namespace talvenor {

DESCRIBE(MainMenuUI, MEMBERS(uiContent, fxNextChapter, txtFxChapter, tabButtons, tabController),
         Operation<&Self::OnTournamentClick>(), Operation<&Self::OnClickCLeaderboard>(),
         Operation<&Self::OnClickSetting>(), Operation<&Self::ChangeName>(), Operation<&Self::OpenStoreTab>(),
         Operation<&Self::OpenHeroInfo>(), Operation<&Self::OnEscapePressed>());

namespace {

constexpr float kFadeSeconds = 0.2f;
constexpr int kBattlefieldOverlayOrder = 1;

}  // namespace

ClientDataPlayer* MainMenuUI::player() { return PlayerMe(); }

void MainMenuUI::OnCreated() {
    ManualSingletonMono::OnCreated();
    GameAnalytic::useDelay = false;
    FrameRateSettings::GetCacheSetting();
    Messages::Listen<&MainMenuUI::ShowBattle>(MessageType::OnPreparePhase, this);
    Messages::Listen<&MainMenuUI::ShowBattle>(MessageType::OnPrepareTestHeroPhase, this);
    Messages::Listen<&MainMenuUI::ShowBattle>(MessageType::OnBattlePhase, this);
    Messages::Listen<&MainMenuUI::ShowBattle>(MessageType::OnStartReplay, this);
    Messages::Listen<&MainMenuUI::ActiveMenuUIContent>(MessageType::ShowMenu, this);
    Messages::Listen<&MainMenuUI::OnResetGame>(MessageType::OnResetGame, this);
    Messages::Listen<&MainMenuUI::OnBeginChangeNextChapter>(MessageType::OnBeginChangeNextChapter, this);
    Messages::Listen<&MainMenuUI::OnHeroesMovedToPortalChapter>(MessageType::OnHeroesMovedToPortalChapter,
                                                                this);
    Messages::Listen<&MainMenuUI::OnCompletedChangeNextChapter>(MessageType::OnCompletedChangeNextChapter,
                                                                this);
    UIManager::Instance().OnFirstObjectInteract.Add<&MainMenuUI::OnFirstObjectInteract>(this);
}

void MainMenuUI::OnFirstFrame() {
    using Tab = MainTabsController::Tab;
    battleTab = tabController->Get<UIBattleTab>(Tab::Battle);
    tabController->ButtonOf(Tab::Store)->Get<Button>()->onClick.Add([] {
        GameAnalytic::OpenShop("iconShop");
    });
    if (ZKAndroidUpdate::IsShowUpdate()) ZKAndroidUpdate::StartUpdate();
    RewardedAds& ads = *RewardedAds::Instance();
    if (ads.IsAvailable() && !ads.IsReady()) ads.Load();  // so that the first video needn't be waited for
    UICachedDataManager::GetPlayerRanks();
    PFDataManager::Instance().GetHeroesList();  // to know from now on which heroes are new
}

/// Shows or hides the menu. A hidden menu is inactive at once, and only an image of it fades out. So neither
/// a touch nor the tutorial finds the menu during a battle.
void MainMenuUI::ActiveMenuUIContent(bool active) {
    const bool isCovered = active && battleTab && !battleTab->Owner().IsActive();
    if (const Ref<Camera> battlefield = Camera::Find("MainCamera")) battlefield->SetEnabled(!isCovered);
    if (active == uiContent->IsActive()) return;
    if (!active && !UIDialogManager::Instance().PageInFront())
        Afterimage::Leave(*uiContent, kFadeSeconds, 1, kBattlefieldOverlayOrder);
    uiContent->SetActive(active);
    if (!active) return;
    const Ref<GroupAlpha> group = &uiContent->GetOrAdd<GroupAlpha>();
    Tween::StopAll(group);
    group->alpha = 0;
    Tween::FadeTo(group, 1, kFadeSeconds).Unscaled();
}

void MainMenuUI::ActiveMainGameUIContent(bool active) {
    if (const Ref<MainGameUI> battle = MainGameUI::instance) battle->UIContent->SetActive(active);
}

void MainMenuUI::ShowBattle() {
    ActiveMenuUIContent(false);
    ActiveMainGameUIContent(true);
}

void MainMenuUI::OnResetGame(const ResetParam& battle) {
    ActiveMainGameUIContent(false);
    // Between battles, the matrix mode shows a screen of its own instead of the menu.
    ActiveMenuUIContent(battle.gameMode != GameMode::MATRIX);
}

// --- The way to the next chapter

void MainMenuUI::OnHeroesMovedToPortalChapter() {
    constexpr float kUntilNewMap = 0.5f, kUntilEnd = 1.5f;  // seconds
    const int stage = GameManager::GetCurrentStageId();
    txtFxChapter->SetText(Translate("UI_CHAPTER_NUMBER", stage / 100));
    fxNextChapter->SetActive(true);
    After(kUntilNewMap, this, [stage] {
        Afterimage::FadeOutBattlefield(Afterimage::kBelowMenu);
        if (Ref<ArenaManager> arena = ArenaManager::Instance()) arena->LoadMapByCampaignStage(stage);
    });
    After(kUntilEnd, this, [this, stage] {
        fxNextChapter->SetActive(false);
        if (battleTab) battleTab->SetTextStageNode(stage);
        Messages::Send(MessageType::OnCompletedLoadNewMap);
    });
}

void MainMenuUI::OnCompletedChangeNextChapter() {
    ActiveMenuUIContent(true);
    if (battleTab) battleTab->btnStartBattle->SetInteractable(true);
}

// --- Buttons

void MainMenuUI::OnTournamentClick() { SfxManager::Play2D("SFX_Menu_BtnBattle_Tap"); }
void MainMenuUI::OnClickCLeaderboard() {
    SfxManager::Play2D("SFX_Menu_Btn_Tap");
    OpenDialog(UIDialogName::PopupLeaderboard);
}
void MainMenuUI::OnClickSetting() {
    SfxManager::Play2D("SFX_Menu_Btn_Tap");
    OpenDialog(UIDialogName::PopupMainMenuSettings);
}
void MainMenuUI::OpenStoreTab() { OpenDialog(UIDialogName::PopupStore); }
void MainMenuUI::OpenHeroInfo() { OpenDialog(UIDialogName::PopupHeroInfo); }

void MainMenuUI::ChangeName() {
    if (!player()) return;
    const std::string_view name = player()->Profile.DisplayName();
    const bool isUnnamed = name.empty() || name.find(QEVGameConst::PREFIX_DEFAULT_NICK_NAME) != name.npos;
    OpenDialog(isUnnamed ? UIDialogName::PopupChangeName : UIDialogName::PopupProfile);
}

void MainMenuUI::OnEscapePressed() {
    if (!GameManager::IsInBattle()) return ConfirmQuit();
    if (GameManager::instance->setup.gameMode == GameMode::TEST_HERO)
        return TestHeroManager::instance->OnEscapePressed();
    if (const Ref<MainGameUI> battle = MainGameUI::instance; battle && battle->CanPause())
        battle->OnClickedPause();
}

void MainMenuUI::OnFirstObjectInteract(const Ref<SceneObject>& touched) {
    GameAnalytic::FirstClickedButton(touched->name);
}

SCENE(scene_menu) {
    GameConfigManager::LoadAll();
    BuildBattlefield();
    SceneObject::Create("IdleBattleManager")->Add<IdleBattleManager>();
    SceneObject::Create("TestHeroManager")->Add<TestHeroManager>();
    SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/MainMenuUI"));
    if (Screen::IsWatched()) TutorialManager::Open();  // without a display nobody could answer it
}

}  // namespace talvenor
