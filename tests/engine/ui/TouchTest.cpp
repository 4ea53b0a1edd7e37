#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ComingRows.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selection.h"
#include "engine/ui/TouchHandlers.h"
#include "support/EngineTest.h"

namespace talvenor {

/// Notes what a finger does to its object.
struct Felt : Component, PressHandler, HoverHandler, DragHandler, DropHandler {
    static inline std::string log;
    void Note(const char* what) { log += Owner().name + ':' + what + ' '; }
    void OnPointerDown(const PointerEvent&) override { Note("down"); }
    void OnPointerUp(const PointerEvent&) override { Note("up"); }
    void OnPointerClick(const PointerEvent&) override { Note("click"); }
    void OnPointerEnter(const PointerEvent&) override { Note("enter"); }
    void OnPointerExit(const PointerEvent&) override { Note("exit"); }
    void OnBeginDrag(const PointerEvent&) override { Note("begin"); }
    void OnDrag(const PointerEvent& e) override { GetTransform().SetPosition(Vector3(e.position, 0)); }
    void OnEndDrag(const PointerEvent&) override { Note("end"); }
    void OnDrop(const PointerEvent& e) override { Note(("drop of " + e.dragged->name).c_str()); }
};

struct TouchTest : EngineTest {
    Ref<SceneObject> screen = SceneObject::Create("screen");
    TouchTest() {
        Input::Reset();
        Felt::log.clear();
        screen->Add<Canvas>();
    }
    Ref<SceneObject> Add(const char* name, Rect area, Ref<SceneObject> parent = nullptr) {
        Ref<SceneObject> object = SceneObject::Create(name, parent ? parent : screen);
        object->Add<Box>().Attach({0, 0}, {area.x, area.y}, {area.width, area.height});
        return object;
    }
    static std::string Touch(Touch::Phase phase, Vector2 place, int finger = 0) {
        Input::FeedTouch(finger, phase, place);
        Loop::Frame(0.02);
        return std::exchange(Felt::log, "");
    }
};

TEST_F(TouchTest, ADraggedObjectIsDroppedOnTheOneBelow) {
    Add("bag", {500, 500, 200, 200})->Add<Felt>();
    Add("sword", {0, 0, 100, 100})->Add<Felt>();
    EXPECT_EQ(Touch(Touch::Phase::Began, {50, 50}), "sword:enter sword:down ");
    EXPECT_EQ(Touch(Touch::Phase::Moved, {300, 300}), "sword:begin sword:exit ");
    EXPECT_EQ(Touch(Touch::Phase::Moved, {600, 600}), "bag:enter ");
    EXPECT_EQ(Touch(Touch::Phase::Ended, {600, 600}), "sword:up bag:drop of sword sword:end bag:exit ");
}

TEST_F(TouchTest, AWidgetHiddenDuringADragHearsOfItsEnd) {
    Add("bag", {200, 200, 200, 200})->Add<Felt>();
    const Ref<SceneObject> sword = Add("sword", {0, 0, 100, 100});
    sword->Add<Felt>();
    Touch(Touch::Phase::Began, {50, 50});
    Touch(Touch::Phase::Moved, {300, 300});
    sword->SetActive(false);
    EXPECT_EQ(Touch(Touch::Phase::Ended, {300, 300}), "sword:up sword:end bag:exit ") << "it isn't dropped";
}

TEST_F(TouchTest, TouchesGoToTheFrontMostThatIsSeenAndTakesThem) {
    auto front = [&](Vector2 place) {
        auto touched = Canvas::TouchedAt(place);
        return touched.empty() ? "" : touched[0]->name;
    };
    Ref<SceneObject> back = Add("back", {0, 0, 400, 400});
    back->Add<Felt>();
    Ref<SceneObject> cover = Add("cover", {0, 0, 400, 400});
    auto& image = cover->Add<Image>();
    EXPECT_EQ(front({50, 50}), "back");  // pictures let touches through...
    image.SetTakesTouches(true);         // ...unless they are there to stop them
    EXPECT_EQ(front({50, 50}), "cover");

    auto& raised = back->Add<Canvas>();
    EXPECT_EQ(front({50, 50}), "cover");
    raised.sortingLayer = SortingLayer::UIOnTop;
    EXPECT_EQ(front({50, 50}), "back");
    raised.SetEnabled(false);  // which hides everything on it
    EXPECT_EQ(front({50, 50}), "cover");
    cover->Add<GroupAlpha>().takesTouches = false;
    EXPECT_EQ(front({50, 50}), "");

    Ref<SceneObject> window = Add("window", {500, 0, 100, 100});
    window->Add<Mask>();
    Add("wide", {0, 0, 300, 50}, window)->Add<Felt>();
    EXPECT_EQ(front({590, 20}), "wide");
    EXPECT_EQ(front({610, 20}), "");

    auto& shut = window->Add<GroupAlpha>();  // the rows of a list follow this, too
    window->Add<ComingRows>();
    shut.takesTouches = false;
    EXPECT_EQ(front({590, 20}), "");
    shut.takesTouches = true;
    EXPECT_EQ(front({590, 20}), "wide");
}

TEST_F(TouchTest, ARowThatCanBeUsedAgainIsNoLongerGrey) {
    Ref<SceneObject> row = Add("row", {0, 0, 400, 100});
    const Image& panel = Add("panel", {0, 0, 400, 100}, row)->Add<Image>();
    Ref<SceneObject> gift = Add("gift", {300, 0, 100, 100}, row);
    const Image& sign = gift->Add<Image>();
    gift->Add<Button>().SetInteractable(false);
    auto& button = row->Add<Button>();
    button.SetInteractable(true);
    EXPECT_TRUE(sign.GetMaterial()) << "it is off by itself";
    button.SetInteractable(false);
    EXPECT_TRUE(panel.GetMaterial());
    button.SetInteractable(true);
    EXPECT_FALSE(panel.GetMaterial());
}

TEST_F(TouchTest, ReturnPressesTheLastButtonAgainUnlessSomethingLiesOverIt) {
    int bought = 0;
    Add("buy", {0, 0, 100, 100})->Add<Button>().onClick.Add([&] { ++bought; });
    const auto pressReturn = [] {
        Input::FeedKey(Key::Return, true);
        Loop::Frame(0.02);
        Input::FeedKey(Key::Return, false);
        Loop::Frame(0.02);
    };
    Touch(Touch::Phase::Began, {50, 50});
    Touch(Touch::Phase::Ended, {50, 50});
    pressReturn();
    EXPECT_EQ(bought, 2);
    Add("card", {0, 0, 400, 400})->Add<Image>().SetTakesTouches(true);
    pressReturn();
    EXPECT_EQ(bought, 2);
}

/// A button that closes its dialog, for example.
struct Closes : Felt {
    void OnPointerClick(const PointerEvent&) override { Owner().SetActive(false); }
};

/// A list's row that opens a card over itself.
struct Opens : Felt {
    Ref<SceneObject> card;
    void OnPointerClick(const PointerEvent&) override {
        card->SetActive(true);
        IgnoreStrayTouches(card);
    }
};

static std::string Tap(Vector2 place, int finger = 0) {
    TouchTest::Touch(Touch::Phase::Began, place, finger);
    return TouchTest::Touch(Touch::Phase::Ended, place, finger);
}

struct GivesWay : Felt {
    float scale = 0.5f;
    void OnPointerDown(const PointerEvent&) override { GetTransform().SetLocalScale(Vector3(scale)); }
    void OnPointerUp(const PointerEvent&) override { GetTransform().SetLocalScale(Vector3(1)); }
};

TEST_F(TouchTest, AButtonThatGivesWayIsTappedAtItsEdgesToo) {
    const Ref<SceneObject> page = Add("page", {0, 0, 400, 400});
    page->Add<Image>().SetTakesTouches(true);
    const Ref<SceneObject> button = Add("button", {100, 100, 200, 200}, page);
    button->Add<GivesWay>();
    const auto isTapped = [&](Vector2 released) {
        return Touch(Touch::Phase::Ended, released).find("click") != std::string::npos;
    };
    for (const Vector2 corner : {Vector2{105, 105}, Vector2{295, 295}}) {
        Touch(Touch::Phase::Began, corner);
        EXPECT_TRUE(isTapped(corner)) << corner.x;
    }
    Add("shade", {600, 0, 400, 400})->Add<Felt>();
    Add("lit", {700, 100, 200, 200})->Add<GivesWay>();
    Touch(Touch::Phase::Began, {705, 105});
    EXPECT_TRUE(isTapped({705, 105})) << "although the shade of a tutorial lies behind it";
    Add("inner", {80, 50, 40, 100}, button)->Add<Felt>();
    EXPECT_NE(Tap({150, 150}).find("button:click"), std::string::npos)
        << "although \"inner\" has moved there";
    Touch(Touch::Phase::Began, {105, 105});
    EXPECT_FALSE(isTapped({60, 105})) << "the finger has left it";
    Touch(Touch::Phase::Began, {105, 105});
    Add("card", {0, 0, 400, 400})->Add<Image>().SetTakesTouches(true);
    EXPECT_FALSE(isTapped({105, 105})) << "something has come between";
}

TEST_F(TouchTest, AFingerThatJustMissesAButtonPressesIt) {
    const Ref<SceneObject> page = Add("page", {0, 0, 600, 500});
    page->Add<Image>().SetTakesTouches(true);
    Add("claim", {100, 100, 100, 100}, page)->Add<Felt>();
    Add("leave", {210, 100, 100, 100}, page)->Add<Felt>();
    Add("card", {315, 0, 200, 400})->Add<Image>().SetTakesTouches(true);
    const auto tapped = [](Vector2 place, int finger = 0) {
        const std::string felt = Tap(place, finger);
        return felt.substr(0, felt.find(':'));
    };
    EXPECT_EQ(tapped({203, 150}), "claim") << "the nearer one";
    EXPECT_EQ(tapped({207, 150}), "leave");
    EXPECT_EQ(tapped({85, 215}), "claim") << "beyond its corner";
    EXPECT_EQ(tapped({150, 230}), "") << "too far away";
    EXPECT_EQ(tapped({320, 150}), "") << "the finger is on the card";
    EXPECT_EQ(tapped({203, 150}, Touch::kMouse), "") << "the mouse is exact";
    page->Add<Felt>();
    EXPECT_EQ(tapped({85, 215}), "claim") << "also if the ground can be pressed itself";
    EXPECT_EQ(tapped({150, 230}), "page");
}

TEST_F(TouchTest, ADoubleTapThatOpensSomethingDoesNotCloseItAgain) {
    auto& row = Add("row", {0, 0, 400, 400})->Add<Opens>();
    row.card = Add("card", {0, 0, 400, 400});
    row.card->Add<Closes>();
    row.card->SetActive(false);
    for (const float x : {50.0f, 410.0f}) {  // on the row, and just beside it
        Loop::Frame(0.4);
        Tap({x, 50});
        Loop::Frame(0.3);  // slow fingers, too
        Tap({x, 50});
        EXPECT_TRUE(row.card->IsActive()) << x;
        Loop::Frame(0.7);
        Tap({x, 50});
        EXPECT_FALSE(row.card->IsActive()) << x;
    }
}

TEST_F(TouchTest, OnlyWhatATapHasOpenedCanBeTappedAtOnce) {
    auto& row = Add("row", {0, 0, 400, 400})->Add<Opens>();
    row.card = Add("card", {0, 0, 400, 400});
    row.card->Add<Felt>();
    row.card->SetActive(false);
    Tap({50, 50});
    EXPECT_EQ(Tap({300, 300}), "card:up card:click card:exit ");
    Tap({600, 600});               // where nothing is
    IgnoreStrayTouches(row.card);  // as if the card had opened by itself
    EXPECT_EQ(Tap({100, 300}), "");
    Loop::Frame(0.2);
    EXPECT_EQ(Tap({100, 300}), "card:up card:click card:exit ");
}

TEST_F(TouchTest, ADoubleTapThatClosesSomethingDoesNotReachWhatLiesBelow) {
    Add("battle", {0, 0, 400, 400})->Add<Felt>();
    Add("claim", {0, 0, 400, 400})->Add<Closes>();
    Tap({50, 50});
    EXPECT_EQ(Tap({55, 50}), "");
    EXPECT_EQ(Tap({200, 50}), "battle:up battle:click battle:exit ");  // a tap elsewhere counts at once
    EXPECT_EQ(Tap({200, 50}), "battle:up battle:click battle:exit ");  // and what stays may be tapped fast
}

/// A button that costs gems. Some prizes lie over it until they are tapped away.
struct ImpatientTapsTest : TouchTest {
    static constexpr double kGaps[] = {0.1, 0.2, 0.35, 0.5, 0.6};  // seconds between taps in a row
    int bought = 0;
    Ref<Button> buy = &Add("buy", {0, 0, 400, 400})->Add<Button>();
    Ref<SceneObject> prize = Add("prize", {0, 0, 400, 400});

    ImpatientTapsTest() {
        buy->cost = "GE 300";
        buy->onClick.Add([this] { ++bought; });
        prize->Add<Closes>();
        prize->SetActive(false);
    }
    /// Returns how many of these taps in a row buy something.
    int TapInARow(int taps, double gap, Vector2 place = {50, 50}) {
        const int before = bought;
        for (int i = 0; i < taps; ++i) {
            Tap(place);
            Loop::Run(gap);
        }
        return bought - before;
    }
};

TEST_F(ImpatientTapsTest, AButtonIgnoresTapsJustAfterItAppears) {
    for (const char* cost : {"GE 300", ""})  // a designer may have forgotten what it costs
        for (const double gap : kGaps) {
            buy->cost = cost;
            prize->SetActive(true);
            Loop::Run(2);
            EXPECT_EQ(TapInARow(3, gap), 0) << cost << gap;
            Loop::Run(1);
            EXPECT_EQ(TapInARow(1, 0), 1) << cost << gap;
        }
    prize->SetActive(true);
    Loop::Run(2);
    Tap({50, 50});
    EXPECT_EQ(TapInARow(1, 0, {300, 300}), 1) << "a tap on another place is meant";
}

TEST_F(ImpatientTapsTest, APlayerCanGoBackTwiceQuickly) {
    buy->isHarmless = true;
    prize->Add<Button>().isHarmless = true;
    for (const auto& [gap, count] : {std::pair{0.15, 0}, {0.25, 1}}) {
        prize->SetActive(true);
        Loop::Run(2);
        EXPECT_EQ(TapInARow(2, gap), count) << gap;
    }
}

TEST_F(ImpatientTapsTest, ClaimedPrizesCanBeTappedAwayQuickly) {
    auto& claim = Add("claim", {0, 0, 400, 400})->Add<Opens>();
    claim.card = Add("prizes", {0, 0, 600, 600});  // they fill the screen
    auto& ground = claim.card->Add<Button>();
    ground.isHarmless = true;
    int closed = 0;
    ground.onClick.Add([&] { ++closed; });
    for (const auto& [gap, count] : {std::pair{0.15, 0}, {0.25, 1}}) {
        claim.card->SetActive(false);
        Loop::Run(2);
        TapInARow(2, gap);
        EXPECT_EQ(closed, count) << gap;
    }
}

TEST_F(ImpatientTapsTest, ANewPriceIsNotPaidByTheTapsForTheOldOne) {
    buy->onClick.Add([this] { buy->cost = "GE " + std::to_string(bought); });
    for (const double gap : kGaps) {
        Loop::Run(2);
        EXPECT_EQ(TapInARow(3, gap), 1) << gap;
    }
}

TEST_F(ImpatientTapsTest, AButtonTakesRepeatedTaps) {
    buy->Owner().Add<GivesWay>().scale = 0.94f;
    EXPECT_EQ(TapInARow(10, 0.08), 10);
    EXPECT_EQ(TapInARow(10, 0.08, {398, 50}), 10) << "at its edge, too, which gives way";
}

TEST_F(ImpatientTapsTest, ADialogThatOpensByItselfIgnoresEarlyTaps) {
    const auto pressReturn = [](bool isRepeated) {
        Input::FeedKey(Key::Return, true, isRepeated);
        Loop::Frame(0.02);
        if (!isRepeated) Input::FeedKey(Key::Return, false);
        Loop::Frame(0.02);
    };
    Loop::Run(1);
    IgnoreStrayTouches(&buy->Owner());
    Selection::Set(&buy->Owner());  // as a message does
    Loop::Run(0.5);
    pressReturn(false);
    EXPECT_EQ(TapInARow(1, 0), 0);
    Loop::Run(0.7);
    pressReturn(true);
    EXPECT_EQ(bought, 0) << "the key is still held";
    pressReturn(false);
    EXPECT_EQ(TapInARow(1, 0), 1);
    EXPECT_EQ(bought, 2);
}

}  // namespace talvenor
