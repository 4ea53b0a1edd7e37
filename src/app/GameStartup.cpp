#include "app/GameStartup.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "net/legacy/NetworkConnectionHelper.h"
#include "net/legacy/ZKNetClient.h"
#include "platform/GameAnalytic.h"
#include "platform/Version.h"
#include "ui/Dialogs.h"

namespace talvenor {

DESCRIBE(GameStartup, Member<&GameStartup::txtVersion>(), Member<&GameStartup::imgLogo>(),
         Member<&GameStartup::sprLogo>(), Member<&GameStartup::sprLogo_CN>());
DESCRIBE(HideOnStart, Member<&HideOnStart::delay>());

void GameStartup::OnCreated() { GameAnalytic::useDelay = true; }

void GameStartup::OnFirstFrame() {
    GameAnalytic::LoadStartupSceneSuccess();
    txtVersion->SetText(Translate("UI_VERSION") + " " + std::string(kVersion) + "." +
                        std::to_string(kBuildNumber));
    imgLogo->SetPicture(Language::Current().starts_with("Chinese") ? sprLogo_CN : sprLogo);
    Run(LoadSceneLogin());
}

Routine GameStartup::LoadSceneLogin() {
    co_await Seconds(1);
    Scenes::Load("scene_login");
}

void HideOnStart::OnFirstFrame() {
    After(delay, Ref(this), [this] { Owner().SetActive(false); });
}

SCENE(scene_startup) {
    if (!UIDialogManager::instance) Dialogs::Open();
    Ref<SceneObject> canvas = SceneObject::Create("Canvas");
    canvas->Add<Canvas>();
    auto addImage = [&](std::string_view name, std::string_view picture) -> Image& {
        Ref<SceneObject> object = SceneObject::Create(name, canvas);
        Image& image = object->Add<Image>();
        if (!picture.empty()) image.SetPicture(picture);
        return image;
    };

    // Large enough for any screen: what is too much hangs over the edges.
    Vector2 screen = Screen::Size();
    float scale = std::max(screen.x / 1080, screen.y / 2400);
    addImage("Background", "startup").GetBox().Attach({0.5f, 0.5f}, {0, 0}, Vector2{1080, 2400} * scale);
    Image& logo = addImage("Logo", "");
    logo.GetBox().Attach({0.5f, 0.5f}, {0, 330}, {900, 430});
    logo.SetAlpha(0);
    Tween::FadeTo(Ref(&logo), 1, 0.5f);

    Label& version = SceneObject::Create("Version", canvas)->Add<Label>();
    version.GetBox().Attach({0.5f, 0}, {0, 40}, {800, 60});
    version.SetFontSize(30);
    version.SetColor({0.75f, 0.72f, 0.85f});

    SceneObject::Create("GameStartup")->Add<GameStartup>([&](GameStartup& startup) {
        startup.txtVersion = &version;
        startup.imgLogo = &logo;
        startup.sprLogo = "logo";
        startup.sprLogo_CN = "logo_cn";
    });

    // Whatever leads back to the login needs it.
    Ref<SceneObject> network = SceneObject::Create("Network");
    network->Add<ZKNetClient>();
    network->Add<NetworkConnectionHelper>();
    network->KeepBetweenScenes();
}

}  // namespace talvenor
