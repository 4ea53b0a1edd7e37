#include "app/AppSignals.h"
#include "app/IphoneXHelperUI.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "foundation/PlayerCache.h"
#include "foundation/ZKSceneManager.h"
#include "spare/GlobalData.h"
#include "support/EngineTest.h"
#include "ui/Overlays.h"

namespace talvenor {

struct ScreenSettingsTest : EngineTest {};

TEST_F(ScreenSettingsTest, PagesKeepClearOfTheNotchHoweverOftenThatIsChosen) {
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    const auto open = [&]() -> Box& {
        Box& page = SceneObject::Create("page", screen)->Add<Box>();
        page.Stretch();
        page.Owner().Add<IphoneXHelperUI>();
        return page;
    };
    Box& page = open();
    for (const bool hasNotch : {true, true, false, true}) {
        Messages::Send(MessageType::OnSetNotchSetting, hasNotch);
        EXPECT_EQ(page.OffsetMax().y, hasNotch ? -75 : 0);
    }
    Preferences::SetInt(PlayerCache::NOTCH_OPTION, 1);
    EXPECT_EQ(open().OffsetMax().y, -75);
    Preferences::Remove(PlayerCache::NOTCH_OPTION);
}

TEST_F(ScreenSettingsTest, EverySceneIsAnnouncedOnceAndTheFirstOfANameOutlivesIt) {
    Overlays::Open();
    Overlays::Open();
    std::string scenes;
    const Subscription listening =
        Messages::Of(MessageType::OnSceneLoaded).Add([&](const Text& scene) { scenes += scene + " "; });
    const Ref<SceneObject> first = SceneObject::Create("sound"), second = SceneObject::Create("sound");
    first->Add<GlobalData>();
    const Ref<GlobalData> other = &second->Add<GlobalData>();
    EXPECT_FALSE(other);
    Scenes::Load("scene_battle");
    Loop::Frame(0.01);
    EXPECT_EQ(scenes, "scene_battle ");
    EXPECT_TRUE(first);
    Messages::Of(MessageType::OnSceneLoaded).Remove(listening);
}

}  // namespace talvenor
