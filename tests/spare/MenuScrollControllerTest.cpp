/*
 * Drives a five-page horizontal menu with made-up touches and checks which page it comes to rest
 * on. The fixture builds the scene, and Swipe feeds one touch frame by frame. Page 2 is open at
 * the start, and each swipe begins on the page where the one before it ended, so their order
 * matters.
 */
#include "engine/input/Input.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "spare/MenuScrollController.h"
#include "support/EngineTest.h"
#include "ui/menu/MenuSlideButtonController.h"

namespace talvenor {

struct MenuScrollControllerTest : EngineTest {
    Ref<MenuScrollController> menu;

    MenuScrollControllerTest() {
        const Ref<SceneObject> screen = SceneObject::Create("Screen");
        screen->Add<Canvas>();
        const Ref<SceneObject> view = SceneObject::Create("View", screen);
        view->GetOrAdd<Box>().SetSize({1080, 1000});
        view->Add<Image>().SetTakesTouches(true);
        const Ref<SceneObject> content = SceneObject::Create("Content", view);
        auto& scroll = view->Add<ScrollView>([&](ScrollView& made) {
            made.horizontal = true;
            made.vertical = false;
            made.movement = ScrollMovement::Unrestricted;
            made.SetContent(&content->GetOrAdd<Box>());
        });
        menu = &view->Add<MenuScrollController>([&](MenuScrollController& made) {
            made.mainScroll = &scroll;
            made.slideButtonController = &screen->Add<MenuSlideButtonController>();
            for (int i = 0; i < 5; ++i)
                made.tabs.push_back(&SceneObject::Create("Page", content)->GetOrAdd<Box>());
        });
        // Gives the menu time to settle before the first touch.
        Loop::Run(0.5);
    }
    /// Drags by `units` within `frames`, waits until the page has come to rest, and returns it.
    int Swipe(float units, int frames) {
        const auto touch = [&](Touch::Phase phase, float moved) {
            Input::FeedTouch(0, phase, {540 + moved, 960});
            Loop::Frame(1.0 / 60);
        };
        touch(Touch::Phase::Began, 0);
        for (int i = 1; i <= frames; ++i)
            touch(Touch::Phase::Moved, units * static_cast<float>(i) / static_cast<float>(frames));
        // The finger lifts where the last move left it, so lifting adds no distance.
        touch(Touch::Phase::Ended, units);
        Loop::Run(0.5);
        return menu->currentTabIndex;
    }
};

TEST_F(MenuScrollControllerTest, OnlyAQuickSwipeTurnsThePage) {
    // 90 units in 120 frames of 1/60 s are 45 units a second; the 300 in 10 frames below are 1800.
    EXPECT_EQ(Swipe(-90, 120), 2);
    EXPECT_NEAR(menu->mainScroll->Content()->AnchoredPosition().x, 0, 1) << "back in its place";
    EXPECT_EQ(Swipe(-300, 10), 3);
    // Page 2 lies at 0, so one page further shifts the content to the left by one view width of
    // 1080.
    EXPECT_NEAR(menu->mainScroll->Content()->AnchoredPosition().x, -1080, 1);
    EXPECT_EQ(Swipe(-300, 10), 4);
    EXPECT_EQ(Swipe(-300, 10), 4) << "there is none behind the last";
    EXPECT_EQ(Swipe(300, 10), 3);
}

}  // namespace talvenor
