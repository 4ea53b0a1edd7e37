#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollView.h"
#include "support/EngineTest.h"

namespace talvenor {

/// A view of 400 x 500 in the lower left corner.
struct ScrollViewTest : EngineTest {
    Ref<SceneObject> screen = SceneObject::Create("screen");
    ScrollView* view;
    Box* content;

    ScrollViewTest() {
        Input::Reset();
        screen->Add<Canvas>();
        Ref<SceneObject> object = SceneObject::Create("view", screen);
        object->Add<Box>().Attach({0, 0}, {0, 0}, {400, 500});
        content = &SceneObject::Create("content", object)->Add<Box>();
        content->SetPivot({0.5f, 1});
        content->SetAnchors({0, 1}, {1, 1});
        content->SetSizeDelta({0, 1500});
        content->SetAnchoredPosition({0, 0});
        view = &object->Add<ScrollView>([&](ScrollView& v) { v.SetContent(content); });
        Loop::Frame(0.01);
    }
    /// Drags a finger along these places, one in each frame.
    static void Drag(std::initializer_list<Vector2> way) {
        Input::FeedTouch(0, Touch::Phase::Began, *way.begin());
        Loop::Frame(0.02);
        for (Vector2 place : way) {
            Input::FeedTouch(0, Touch::Phase::Moved, place);
            Loop::Frame(0.02);
        }
    }
    static void Release(Vector2 place) {
        Input::FeedTouch(0, Touch::Phase::Ended, place);
        Loop::Frame(0.02);
    }
};

TEST_F(ScrollViewTest, AFingerMovesTheContentAndNotTheButtonUnderIt) {
    Box& box = SceneObject::Create("button", &content->Owner())->Add<Box>();
    box.Attach({0, 1}, {0, 0}, {400, 200});
    int clicks = 0;
    box.Owner().Add<Button>().onClick.Add([&] { ++clicks; });

    EXPECT_FLOAT_EQ(view->VerticalPosition(), 1);
    Drag({{100, 400}, {100, 410}});  // a trembling finger
    Release({100, 410});
    EXPECT_EQ(clicks, 1);
    Drag({{100, 400}, {100, 450}, {130, 500}});
    EXPECT_NEAR(content->AnchoredPosition().y, 100, 1);
    EXPECT_EQ(content->AnchoredPosition().x, 0);
    Release({130, 500});
    EXPECT_EQ(clicks, 1);
    EXPECT_GT(view->Velocity().y, 0);
    Loop::Run(5);
    EXPECT_GT(content->AnchoredPosition().y, 200);  // it went on for a while
    EXPECT_EQ(view->Velocity().y, 0);
}

TEST_F(ScrollViewTest, ATouchThatStopsTheListPressesNothing) {
    int clicks = 0;
    content->Owner().Add<Button>().onClick.Add([&] { ++clicks; });
    Drag({{100, 100}, {100, 200}, {100, 300}});
    Release({100, 300});
    const float place = content->AnchoredPosition().y;
    for (const int expected : {0, 1}) {
        Drag({{100, 100}});
        Release({100, 100});
        EXPECT_EQ(clicks, expected);
    }
    EXPECT_NEAR(content->AnchoredPosition().y, place, 1);
    Drag({{100, 400}, {100, 200}, {100, 0}});  // beyond its end, from where it comes back
    Release({100, 0});
    Loop::Run(0.3);
    Drag({{100, 100}});
    Release({100, 100});
    EXPECT_EQ(clicks, 1) << "the list was still moving when the finger set out to stop it";

    Drag({{100, 400}, {100, 300}, {100, 200}});
    Release({100, 200});
    Loop::Frame(0.25);  // a slow frame between the list and the finger
    Drag({{100, 100}});
    Release({100, 100});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, AListThatSpringsBackBecauseItGotShorterCanBeTapped) {
    int clicks = 0;
    content->Owner().Add<Button>().onClick.Add([&] { ++clicks; });
    view->SetVerticalPosition(0);
    Loop::Frame(0.02);
    content->SetSizeDelta({0, 1300});  // as after a change of tab
    Loop::Frame(0.02);
    Drag({{100, 400}});
    Release({100, 400});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, CanReturnToWhereItsDesignPutsIt) {
    Drag({{100, 100}, {100, 200}, {100, 300}});
    Release({100, 300});
    ScrollView::ResetAll(*screen);
    Loop::Run(0.3);
    EXPECT_EQ(content->AnchoredPosition(), Vector2(0, 0));
}

TEST_F(ScrollViewTest, AWheelOrATouchpadMovesWhatIsBelowThePointer) {
    Input::FeedPointer({100, 100});
    const auto turn = [&](Vector2 steps) {
        Input::FeedWheel(steps);
        Loop::Frame(0.02);
        return content->AnchoredPosition();
    };
    EXPECT_EQ(turn({0, -1.5f}), Vector2(0, 135));
    EXPECT_EQ(turn({1, 0}), Vector2(0, 135));

    view->horizontal = true, view->vertical = false;
    content->SetSizeDelta({800, 1500});
    content->SetAnchoredPosition({0, 0});
    EXPECT_EQ(turn({1, 0}), Vector2(-90, 0));
    EXPECT_EQ(turn({-0.5f, 0}), Vector2(-45, 0));
    EXPECT_EQ(turn({0, -1}), Vector2(-135, 0));  // the only wheel of a mouse
}

TEST_F(ScrollViewTest, StandsStillWhenAFingerThatRestedLeaves) {
    Drag({{100, 400}, {100, 450}, {100, 500}});
    Loop::Run(0.3);
    const float place = content->AnchoredPosition().y;
    Release({100, 500});
    Loop::Run(1);
    EXPECT_NEAR(content->AnchoredPosition().y, place, 10);
}

TEST_F(ScrollViewTest, ComesBackFromBeyondItsEnds) {
    Drag({{100, 400}, {100, 300}, {100, 200}});
    EXPECT_LT(content->AnchoredPosition().y, -50);
    Release({100, 200});
    Loop::Run(1);
    EXPECT_FLOAT_EQ(view->VerticalPosition(), 1);
    Vector2 told{-1};
    view->onValueChanged.Add([&](Vector2 position) { told = position; });
    view->SetVerticalPosition(0.25f);
    EXPECT_FLOAT_EQ(content->AnchoredPosition().y, 750);
    Loop::Frame(0.01);
    EXPECT_FLOAT_EQ(told.y, 0.25f);
    content->SetHeight(300);  // all of it fits now
    Loop::Run(1);
    EXPECT_NEAR(content->AnchoredPosition().y, 0, 0.1f);
}

TEST_F(ScrollViewTest, ARecyclingListMakesOnlyWhatIsInSight) {
    for (const char* name : {"short", "tall"})
        SceneObject::Create(name, &content->Owner())->Add<Box>().Attach({0, 1}, {0, 0}, {400, 50});
    auto& list = view->Owner().Add<RecyclingList>();
    const auto made = [&] { return content->Owner().ChildCount(); };
    std::vector<int> asked;
    list.Init(100, [&](RecyclingList& l, int i) -> Ref<SceneObject> {
        asked.push_back(i);
        if (i == 1) return nullptr;
        Ref<SceneObject> item = l.NewItem(i % 2 ? "tall" : "short");
        item->Get<Box>()->SetHeight(i % 2 ? 150 : 50);
        return item;
    });
    EXPECT_LT(made(), 14);
    EXPECT_FALSE(list.ShownItem(1));
    EXPECT_FLOAT_EQ(list.ShownItem(3)->Get<Box>()->AnchoredPosition().y, -100);  // below 0 and 2

    for (int i = 0; i < 10; ++i) {  // as chats do: the end moves away while items show their height
        view->SetVerticalPosition(0);
        Loop::Frame(0.01);
    }
    ASSERT_TRUE(list.ShownItem(99));
    EXPECT_FALSE(list.ShownItem(0));
    EXPECT_LT(made(), 22);
    // Items above that turn out higher than expected do not push away what is being read.
    auto scrollUp = [&](float way) {
        content->SetAnchoredPosition(content->AnchoredPosition() - Vector2(0, way));
        Loop::Frame(0.01);
    };
    scrollUp(500);
    Ref<SceneObject> read = list.ShownItem(90);
    ASSERT_TRUE(read);
    float place = read->Get<Box>()->ToScreen().origin.y;
    scrollUp(200);
    EXPECT_NEAR(read->Get<Box>()->ToScreen().origin.y, place - 200, 0.1f);

    list.SetItemCount(2);
    EXPECT_EQ(content->Height(), 50);
}

TEST_F(ScrollViewTest, AStripInItLeavesItTheDragsAcross) {
    Box& box = SceneObject::Create("strip", &content->Owner())->Add<Box>();
    box.Attach({0, 1}, {0, 0}, {400, 200});
    box.SetPivot({0, 1});
    Box& cards = SceneObject::Create("cards", &box.Owner())->Add<Box>();
    cards.Attach({0, 0}, {0, 0}, {2000, 200});
    cards.SetPivot({0, 0});
    auto& strip = box.Owner().Add<ScrollView>([&](ScrollView& v) {
        v.SetContent(&cards);
        v.horizontal = true, v.vertical = false;
    });
    Drag({{200, 400}, {205, 430}, {210, 460}});
    Release({210, 460});
    EXPECT_GT(content->AnchoredPosition().y, 20);
    EXPECT_EQ(strip.HorizontalPosition(), 0);
    const float before = content->AnchoredPosition().y;
    Drag({{300, 420}, {250, 425}, {200, 430}});
    Release({200, 430});
    EXPECT_NEAR(content->AnchoredPosition().y, before, 1);
    EXPECT_GT(strip.HorizontalPosition(), 0);
    Drag({{200, 400}, {200, 200}, {200, 100}});  // beyond the end of the page
    DestroyNow(Ref<SceneObject>(&strip.Owner()));
    Loop::Run(1);
    EXPECT_NEAR(content->AnchoredPosition().y, 0, 0.1f) << "the page has come back";
}

TEST_F(ScrollViewTest, BringsAnItemToTheMiddle) {
    Box& item = SceneObject::Create("item", &content->Owner())->Add<Box>();
    constexpr struct {
        float below, height, place;
    } kItems[] = {{700, 0, 450}, {50, 0, 0}, {1490, 0, 1000}, {700, 600, 700}};  // the last one to its top
    for (const auto& [below, height, place] : kItems) {
        item.Attach({0.5f, 1}, {0, -below}, {100, height});
        view->CenterOnItem(item);
        Loop::Run(0.5);
        EXPECT_NEAR(content->AnchoredPosition().y, place, 1);
    }
}

}  // namespace talvenor
