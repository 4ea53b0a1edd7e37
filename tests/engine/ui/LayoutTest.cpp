#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ComingRows.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "support/EngineTest.h"

namespace talvenor {

struct LayoutTest : EngineTest {
    Ref<SceneObject> screen = SceneObject::Create("screen");
    LayoutTest() { screen->Add<Canvas>(); }

    static Box& Add(Ref<SceneObject> parent, Vector2 size = {100, 100}) {
        Box& box = SceneObject::Create("box", parent)->Add<Box>();
        box.SetSize(size);
        return box;
    }
    /// Returns where a box lies on the screen, from its lower left corner.
    static Rect On(const Box& box) {
        auto corners = box.WorldCorners();
        return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }
};

TEST_F(LayoutTest, BoxesFollowTheirParentsOnAnchors) {
    Box& outer = Add(screen);
    outer.Stretch(40, 100, 40, 20);
    EXPECT_EQ(On(outer), (Rect{40, 100, 1000, 1800}));
    Box& inner = Add(&outer.Owner());
    inner.Attach({1, 0}, {-10, 10}, {200, 50});
    EXPECT_EQ(On(inner), (Rect{830, 110, 200, 50}));

    outer.SetOffsetMax({-140, -120});
    EXPECT_EQ(On(outer), (Rect{40, 100, 900, 1700}));
    EXPECT_EQ(On(inner), (Rect{730, 110, 200, 50}));

    inner.SetPivot({0, 0});  // the pivot stays in place, so the box moves
    EXPECT_EQ(On(inner), (Rect{930, 110, 200, 50}));
    inner.SetWidth(100);
    EXPECT_EQ(On(inner), (Rect{930, 110, 100, 50}));

    inner.GetTransform().SetLocalPosition({0, 0, 0});  // moving the transform moves the box, too
    EXPECT_EQ(inner.AnchoredPosition(), Vector2(-450, 850));
    outer.GetTransform().SetLocalScale({0.5f, 0.5f, 1});
    EXPECT_EQ(inner.FromScreen(inner.ToScreen() * Vector2(30, 20)), Vector2(30, 20));
}

TEST_F(LayoutTest, ANewParentKeepsTheWorldPlaceOrTheAnchoredOne) {
    Box& left = Add(screen, {400, 400});
    left.Attach({0, 0}, {0, 0}, {400, 400});
    Box& right = Add(screen, {400, 400});
    right.Attach({1, 0}, {0, 0}, {200, 200});
    Box& box = Add(&left.Owner(), {50, 50});
    box.Attach({0, 1}, {10, -10}, {50, 50});
    box.Owner().SetParent(&right.Owner(), false);
    EXPECT_EQ(On(box), (Rect{890, 140, 50, 50}));
    box.Owner().SetParent(&left.Owner(), true);
    EXPECT_EQ(On(box), (Rect{890, 140, 50, 50}));
    EXPECT_EQ(box.AnchoredPosition(), Vector2(890, -210));
}

TEST_F(LayoutTest, RowsAndColumnsShareTheRoom) {
    Box& list = Add(screen);
    list.Attach({0, 1}, {0, 0}, {500, 300});
    auto& column = list.Owner().Add<VerticalLayout>();
    column.SetPadding({10, 10, 20, 20});
    column.SetSpacing(5);
    Box& head = Add(&list.Owner(), {80, 40});
    Box& body = Add(&list.Owner(), {80, 60});
    body.Owner().Add<LayoutElement>().SetStretch({0, 1});
    Loop::Frame(0.01);
    EXPECT_EQ(On(head), (Rect{10, 1860, 480, 40}));
    EXPECT_EQ(On(body), (Rect{10, 1640, 480, 215}));

    head.Owner().SetActive(false);
    Loop::Frame(0.01);
    EXPECT_EQ(On(body), (Rect{10, 1640, 480, 260}));

    // If there isn't room for all, they shrink, but not below their least size.
    head.Owner().SetActive(true);
    body.Owner().Get<LayoutElement>()->SetPreferred({-1, 400});
    body.Owner().Get<LayoutElement>()->SetLeast({-1, 100});
    Loop::Frame(0.01);
    EXPECT_EQ(On(body), (Rect{10, 1640, 480, 215}));

    // A fitted box grows with its content, and at once if code calls Layout::Now.
    list.Owner().Add<FitContent>();
    Layout::Now(list);
    EXPECT_EQ(On(list), (Rect{0, 1435, 500, 485}));
}

TEST_F(LayoutTest, GridsAndFlowsBreakTheirLines) {
    Box& list = Add(screen);
    list.Attach({0, 1}, {0, 0}, {350, 300});
    auto& grid = list.Owner().Add<GridLayout>();
    grid.SetSpacing(10);
    std::vector<Box*> cells;
    for (int i = 0; i < 5; ++i) cells.push_back(&Add(&list.Owner(), {150, 40}));
    Loop::Frame(0.01);
    EXPECT_EQ(On(*cells[2]), (Rect{220, 1820, 100, 100}));
    EXPECT_EQ(On(*cells[4]), (Rect{110, 1710, 100, 100}));

    DestroyNow(Ref<Component>(&grid));
    for (Box* cell : cells) cell->SetSize({150, 40});
    auto& flow = list.Owner().Add<FlowLayout>();
    flow.SetSpacing(10);
    cells[4]->Owner().Add<LayoutElement>().SetStretch({1, 0});
    Loop::Frame(0.01);
    EXPECT_EQ(On(*cells[3]), (Rect{160, 1830, 150, 40}));
    EXPECT_EQ(On(*cells[4]), (Rect{0, 1780, 350, 40}));

    flow.SetLeavesMoved(true);
    cells[0]->SetAnchoredPosition({500, 0});
    cells[1]->Owner().SetActive(false);
    Loop::Frame(0.01);
    EXPECT_EQ(On(*cells[0]).x, 425);
    EXPECT_EQ(On(*cells[2]), (Rect{160, 1880, 150, 40}));
}

TEST_F(LayoutTest, LayoutsAreUpdatedBeforeDrawing) {
    Box& list = Add(screen, {500, 100});
    list.Owner().Add<HorizontalLayout>();
    Add(&list.Owner());
    Box& second = Add(&list.Owner());
    DrawList drawn(1080, 1920, 1);
    Painter painter(drawn);
    Screen::Draw(painter);
    const float place = On(second).x;
    Loop::Frame(0.01);
    EXPECT_EQ(On(second).x, place);
    EXPECT_GT(place, On(list).x);
}

TEST_F(LayoutTest, ARowThatComesInDoesNotSinkFromPictureToPicture) {
    Box& list = Add(screen, {500, 500});
    list.Owner().Add<ComingRows>();
    Box& part = Add(&Add(&list.Owner()).Owner());
    part.Owner().Add<GroupAlpha>();
    part.Owner().Add<Image>();
    Loop::Run(0.1);
    const auto drawnAt = [] {
        DrawList drawn(1080, 1920, 1);
        Painter painter(drawn);
        Screen::Draw(painter);
        return drawn.Pieces().empty() ? 0 : drawn.Pieces().back().box.top;
    };
    const int place = drawnAt();
    EXPECT_GT(place, 910) << "it rises to its place";
    EXPECT_EQ(drawnAt(), place);
}

TEST_F(LayoutTest, ACardIsHigherOnAHigherScreen) {
    Box& card = Add(screen);
    card.Owner().Add<VerticalLayout>();
    card.Owner().Add<FitContent>([](FitContent& fit) { fit.most = {0, 1700}; });
    Add(&card.Owner(), {100, 2000});
    for (const auto& [height, most] :
         {std::pair{1920, 1700.0f}, {2120, 1900.0f}, {2400, 2000.0f}, {1920, 1700.0f}}) {
        Screen::SetPixels(1080, height);
        Loop::Frame(0.01);
        EXPECT_EQ(card.Height(), most);
    }
}

TEST_F(LayoutTest, AHiddenPanelIsResizedWhenShown) {
    Box& panel = Add(screen);
    panel.Owner().Add<FitContent>().across = true;
    Label& text = panel.Owner().Add<Label>();
    panel.Owner().SetActive(false);
    text.SetText("a text that is longer than nothing");
    panel.Owner().SetActive(true);
    Loop::Frame(0.01);
    EXPECT_FLOAT_EQ(panel.Width(), text.PreferredSize().x);
}

}  // namespace talvenor
