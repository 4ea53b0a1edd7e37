#include "app/GameStartup.h"

#include "app/LaunchScreen.h"
#include "app/ZKAndroidUpdate.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/SceneName.h"
#include "net/accounts/GlobalTimer.h"
#include "platform/GameAnalytic.h"
#include "ui/Dialogs.h"
#include "ui/Overlays.h"

namespace talvenor {

DESCRIBE(GameStartup, MEMBERS(txtVersion, imgLogo, sprLogo, sprLogo_CN));

void GameStartup::OnCreated() { GameAnalytic::useDelay = true; }

void GameStartup::OnFirstFrame() {
    GameAnalytic::LoadStartupSceneSuccess();
    txtVersion->SetText(LaunchScreen::VersionText());
    LaunchScreen::ShowLogo(*imgLogo, sprLogo, sprLogo_CN);
    Run(LoadSceneLogin());
}

Routine GameStartup::LoadSceneLogin() {
    co_await Seconds(1);
    Scenes::Load(SceneName::Login);
}

SCENE(scene_startup) {
    if (!UIDialogManager::instance) Dialogs::Open();
    if (!UIManager::instance) Overlays::Open();
    LaunchScreen screen;
    screen.logo->SetAlpha(0);
    Tween::FadeTo(screen.logo, 1, 0.5f);
    SceneObject::Create("GameStartup")->Add<GameStartup>([&](GameStartup& startup) {
        startup.txtVersion = screen.version;
        startup.imgLogo = screen.logo;
        startup.sprLogo = "logo";
        startup.sprLogo_CN = "logo_cn";
    });

    Ref<SceneObject> services = SceneObject::Create("Services");
    services->Add<GlobalTimer>();
    services->Add<ZKAndroidUpdate>();
    services->KeepBetweenScenes();
}

}  // namespace talvenor
