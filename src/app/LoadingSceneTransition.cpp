#include "app/LoadingSceneTransition.h"

#include <array>
#include <string>

#include "app/GameAuthenUIv2.h"
#include "app/LaunchGameUI.h"
#include "app/ProgressBar.h"
#include "assets/delivery/GameResourceManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/SceneName.h"
#include "net/ReturnToLogin.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "ui/Afterimage.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(LoadingSceneTransition, MEMBERS(usingAssetPacks, sceneToLoad, progressBar, txtStatus));

GameAssetManager& LoadingSceneTransition::Content() {
    return *GameResourceManager::Instance()->gameAssetDelivery;
}

/// Loads the designs of the menu and its largest pages in advance, or else they would delay the first tap.
/// Fills the progress bar meanwhile, and then hides it.
Routine LoadingSceneTransition::ReadScreens() {
    constexpr std::array kScreens{"MainMenuUI",    "UIBattleTab",  "UIStoreTab",       "UIFortressTab",
                                  "UIHeroesTab",   "UISocialTab",  "PopupMerchantNew", "PopupSetupTeam",
                                  "PopupHeroInfo", "PopupWorldMap"};
    float read = 0;
    for (const char* screen : kScreens) {
        co_await NextFrame();  // so that the progress bar keeps moving
        Resources::Load<SceneObject>(std::string("Dialogs/") + screen);
        progressBar->SetPercentComplete(++read / kScreens.size());
    }
    while (progressBar->slider->Value() < 1) co_await NextFrame();
    progressBar->Owner().SetActive(false);
}

void LoadingSceneTransition::OnFirstFrame() {
    ServerAPINetwork::Instance().UpdateLoginStatus(LOGIN_STEP::NONE);
    ServerAPINetwork::Instance().OnLoginStatus.Add<&LoadingSceneTransition::OnLoginStatusChanged>(this);
    GameAssetManager& content = Content();
    content.OnCompletedAllDownload.Add<&LoadingSceneTransition::OnCompletedAllDownload>(this);
    content.OnLoadAllAssetsCompleted.Add<&LoadingSceneTransition::OnLoadAllAssetsCompleted>(this);
    content.OnPercentAssetsLoaded.Add<&LoadingSceneTransition::OnPercentAssetsLoaded>(this);
    content.OnLoadBundleFailed.Add<&LoadingSceneTransition::OnLoadBundleFailed>(this);
    if (content.LoadResourceDone) {
        progressBar->Owner().SetActive(false);
        AfterUnscaled(0, this, [this] { SetLoadCompleted(); });
        return;
    }
    content.DownloadConfigSilent();
    GameAnalytic::DLCDownload();
    LaunchGameUI::Instance()->gameAuthUI->CheckAndLogin();
    SetLoadingSceneState(LoadingSceneState::LOADING_ASSETBUNDLES);
}

/// Lets the login screen fade out over the next scene.
void LoadingSceneTransition::OnLateFrame() {
    constexpr float kFadeSeconds = 0.3f;
    if (!Scenes::IsLoading()) return;
    // A quick login doesn't leave the bar enough time to arrive.
    if (ServerAPINetwork::Instance().LoginAPISuccess) progressBar->Show(1);
    Afterimage::Leave(*Owner().Root(), kFadeSeconds, 1, Afterimage::kOverDialogs);
}

void LoadingSceneTransition::SetLoadingSceneState(LoadingSceneState state) {
    if (state == loadingSceneState) return;
    loadingSceneState = state;
    GameAssetManager& content = Content();
    switch (state) {
        case LoadingSceneState::LOADING_ASSETBUNDLES:
            return usingAssetPacks ? content.StartLoadingAssetBundlesFromAssetPacks()
                                   : content.StartLoadingAssetBundlesFromStreaming();
        case LoadingSceneState::LOADING_DISCRETE:
            return usingAssetPacks ? content.StartLoadingDiscreteAssetPack()
                                   : content.SetupDiscreteAssetsStreaming();
        case LoadingSceneState::LOADING_ASSETS:
            content.StartLoadingAssets();
            return txtStatus->SetText(Translate("UI_LOADING_DATA") + "...");
        case LoadingSceneState::LOADING_COMPLETE:
            return LoadOnComplete();
        case LoadingSceneState::LOADING_ERROR:
            progressBar->SetPercentComplete(0);
            return content.OnLoadBundleFailed();
        case LoadingSceneState::LOADING_STARTUP:
            return;
    }
}

void LoadingSceneTransition::LoadOnComplete() {
    Run(ReadScreens());
    Content().TriggerLoadResourceCompleted();
    if (sceneToLoad.empty())
        Content().DownloadOnDemandPack();
    else
        Scenes::Load(sceneToLoad);
}

void LoadingSceneTransition::SetLoadCompleted() {
    loadingSceneState = LoadingSceneState::LOADING_COMPLETE;
    Content().TriggerLoadResourceCompleted();
}

void LoadingSceneTransition::OnLoginStatusChanged(LOGIN_STEP step) {
    if (step == LOGIN_STEP::START_GAME) Content().YieldLoadScene(SceneName::Main_Menu);
    if (loadingSceneState != LoadingSceneState::LOADING_COMPLETE)
        return txtStatus->SetText(Translate("UI_LOADING_DATA") + "...");
    // One for each LOGIN_STEP, in the same order.
    static constexpr const char* kTerms[] = {nullptr,
                                             nullptr,
                                             "UI_AUTHENTICATE_SUCCESS",
                                             "UI_AUTHENTICATE_FAIL",
                                             "UI_FETCH_SERVER_INFO",
                                             "UI_ERROR_SERVER_NOT_FOUND",
                                             "UI_CONNECT_TO_SERVER",
                                             "UI_START_GAME"};
    if (const char* term = kTerms[static_cast<int>(step)]) txtStatus->SetText(Translate(term));
}

void LoadingSceneTransition::OnCompletedAllDownload() {
    if (const LOGIN_STEP step = ServerAPINetwork::Instance().LoginStep; step != LOGIN_STEP::NONE)
        OnLoginStatusChanged(step);
    else
        LaunchGameUI::Instance()->gameAuthUI->CheckAndLogin();
}

void LoadingSceneTransition::OnPercentAssetsLoaded(float share) { progressBar->SetPercentComplete(share); }

void LoadingSceneTransition::OnLoadAllAssetsCompleted() {
    if (!hasFailed_) SetLoadingSceneState(LoadingSceneState::LOADING_COMPLETE);
}

void LoadingSceneTransition::OnLoadBundleFailed() {
    if (hasFailed_ || hasTriedAgain) return;
    hasFailed_ = true;
    UIManager::Instance().ShowMessage(Translate("UI_DOWNLOAD_RESOURCES_FAILED"), Translate("UI_NOTICE"),
                                      [](MessageBox::DialogResult) {
                                          hasTriedAgain = true;
                                          ReturnToLogin();
                                      });
}

}  // namespace talvenor
