#include <string>
#include <vector>

#include "app/GameStartup.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "platform/AnalyticsServices.h"
#include "platform/GameAnalytic.h"
#include "spare/HidingObjects.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

struct GameStartupTest : EngineTest {
    ~GameStartupTest() override {
        Language::Choose("English");
        GameAnalytic::useDelay = false;
    }
    Ref<GameStartup> Show() {
        Scenes::Load("scene_startup");
        Loop::Frame(0.01);
        Loop::Frame(0.01);
        return Scenes::Find<GameStartup>();
    }
};

TEST_F(GameStartupTest, ShowsVersionAndLogoAndReportsItselfLater) {
    std::vector<std::string> events;
    auto listening = AnalyticsServices::AppsFlyer.Add(
        [&](std::string_view event, const auto&) { events.emplace_back(event); });
    Ref<GameStartup> startup = Show();
    ASSERT_TRUE(startup);
    std::string version = startup->txtVersion->GetText();
    EXPECT_TRUE(version.starts_with("Version ")) << version;
    EXPECT_EQ(startup->imgLogo->GetPicture()->Name(), "logo");
    EXPECT_TRUE(GameAnalytic::useDelay);
    EXPECT_TRUE(events.empty());
    Loop::Run(5.1);
    ASSERT_FALSE(events.empty());
    EXPECT_EQ(events[0], "load_startup_scene_success");
    AnalyticsServices::AppsFlyer.Remove(listening);
}

TEST_F(GameStartupTest, GoesOnToTheLoginAfterASecond) {
    Show();
    Loop::Run(0.9);
    EXPECT_EQ(Scenes::Active(), "scene_startup");
    Loop::Run(0.2);
    EXPECT_EQ(Scenes::Active(), "scene_login");
}

TEST_F(GameStartupTest, HideOnStartHidesItsObjectAfterTheDelay) {
    Ref<SceneObject> object = SceneObject::Create("hint");
    object->Add<HideOnStart>([](HideOnStart& hide) { hide.delay = 0.5f; });
    Loop::Run(0.4);
    EXPECT_TRUE(object->IsActive());
    Loop::Run(0.2);
    EXPECT_FALSE(object->IsActive());
}

}  // namespace
}  // namespace talvenor
