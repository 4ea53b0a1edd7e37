#include "app/GameAuthenUIv2.h"

#include "app/LaunchScreen.h"
#include "assets/delivery/GameResourceManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

DESCRIBE(GameAuthenUIv2, Member<&Self::txtStatus>());

void GameAuthenUIv2::OnFirstFrame() {
    LoadContent();
    ServerAPINetwork::Instance().OnLoginStatus.Add<&GameAuthenUIv2::OnLoginStatusChanged>(this);
    StartLogin();
}

void GameAuthenUIv2::LoadContent() {
    GameAssetManager& content = *GameResourceManager::Instance()->gameAssetDelivery;
    if (content.LoadResourceDone) return;
    content.OnLoadAllAssetsCompleted.Add<&GameAuthenUIv2::OnContentLoaded>(this);
    content.DownloadConfigSilent();
    content.StartLoadingAssetBundlesFromStreaming();
}
void GameAuthenUIv2::OnContentLoaded() {
    GameAssetManager& content = *GameResourceManager::Instance()->gameAssetDelivery;
    content.TriggerLoadResourceCompleted();
    content.DownloadOnDemandPack();
}

void GameAuthenUIv2::StartLogin() {
    txtStatus->SetText(Translate("UI_START_AUTHENTICATE"));
    ServerAPINetwork::Instance().UpdateLoginStatus(LOGIN_STEP::STARTING_LOGIN_PLAYFAB);
    ServerAPINetwork::Instance().StartService();
}

void GameAuthenUIv2::OnLoginStatusChanged(LOGIN_STEP step) {
    static constexpr const char* kTerms[] = {nullptr,
                                             nullptr,
                                             "UI_AUTHENTICATE_SUCCESS",
                                             "UI_AUTHENTICATE_FAIL",
                                             "UI_FETCH_SERVER_INFO",
                                             "UI_ERROR_SERVER_NOT_FOUND",
                                             "UI_CONNECT_TO_SERVER",
                                             "UI_START_GAME"};
    if (const char* term = kTerms[static_cast<int>(step)]) txtStatus->SetText(Translate(term));
    if (step == LOGIN_STEP::START_GAME)
        GameResourceManager::Instance()->gameAssetDelivery->YieldLoadScene("scene_menu");
}

SCENE(scene_login) {
    GameAnalytic::AddCustomEvent("load_login_scene_success");
    GameResourceManager::Open();
    LaunchScreen screen;
    screen.version->SetText(LaunchScreen::VersionText());
    LaunchScreen::ShowLogo(*screen.logo, "logo", "logo_cn");
    Label& status = screen.AddLine("Status", 300, 40);
    SceneObject::Create("GameAuthenUIv2")->Add<GameAuthenUIv2>([&](GameAuthenUIv2& login) {
        login.txtStatus = &status;
    });
}

}  // namespace talvenor
