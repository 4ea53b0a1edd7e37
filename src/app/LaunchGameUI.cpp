#include "app/LaunchGameUI.h"

#include "app/ConfirmQuit.h"
#include "app/DownloadAssetUI.h"
#include "app/GameAuthenUIv2.h"
#include "app/LaunchScreen.h"
#include "app/PlayerAssetBundleHelper.h"
#include "assets/delivery/GameResourceManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "platform/FrameRateSettings.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

DESCRIBE(LaunchGameUI, MEMBERS(gameAuthUI, downloadAssetUI), Operation<&Self::OnEscapePressed>());

void LaunchGameUI::OnCreated() {
    ManualSingletonMono::OnCreated();
    FrameRateSettings::GetCacheSetting();
    GameAnalytic::LoadLoginSceneSuccess();
}

void LaunchGameUI::OnFirstFrame() {
    lbVersion->SetText(LaunchScreen::VersionText());
    downloadAssetUI->Owner().SetActive(true);
    gameAuthUI->Owner().SetActive(true);
    LaunchScreen::ShowLogo(*imgLogo, "logo", "logo_cn");
}

void LaunchGameUI::OnEscapePressed() { ConfirmQuit(); }

SCENE(scene_login) {
    GameResourceManager::Open();
    GameResourceManager::Instance()->Owner().GetOrAdd<PlayerAssetBundleHelper>();
    const LaunchScreen screen;
    const Ref<SceneObject> views =
        SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/LaunchGameUI"), screen.canvas);
    auto& launch = *views->Get<LaunchGameUI>();
    launch.lbVersion = screen.version;
    launch.imgLogo = screen.logo;
}

}  // namespace talvenor
