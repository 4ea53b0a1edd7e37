#include "app/AppSignals.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "model/config/GameConfigManager.h"
#include "spare/LayoutScripts.h"
#include "spare/SwitchSubTabComponent.h"
#include "spare/UIWrapScrollRect.h"
#include "support/EngineTest.h"
#include "ui/menu/FeatureUnlockComponent.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/ChangeSubtabComp.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

struct WidgetsTest : EngineTest {
    Ref<SceneObject> screen = SceneObject::Create("screen");
    WidgetsTest() { screen->Add<Canvas>(); }
};

TEST_F(WidgetsTest, AListSaysThatItIsEmptyOnlyWhileNoRowIsShown) {
    for (const bool isBeside : {true, false}) {  // the rows, or else the note names them
        const Ref<SceneObject> list = SceneObject::Create("list", screen);
        Box& content = SceneObject::Create("rows", list)->Add<Box>();
        list->Add<ScrollView>().SetContent(&content);
        const Ref<SceneObject> rows = &content.Owner(), row = SceneObject::Create("row", rows);
        const Ref<SceneObject> note = SceneObject::Create("Empty", isBeside ? list : screen);
        const Label& text = note->Add<Label>();
        note->Add<EmptyNote>([&](EmptyNote& made) { made.rows = isBeside ? nullptr : rows; });
        const auto isEmpty = [&] {
            Loop::Frame(0.02);
            return text.IsEnabled();
        };
        for (const bool isShown : {true, false, true}) {
            row->SetActive(isShown);
            EXPECT_EQ(isEmpty(), !isShown);
        }
        row->SetActive(false);
        for (const bool isOpen : {false, true}) {
            rows->SetActive(isOpen);
            EXPECT_EQ(isEmpty(), isOpen) << "another tab is open";
        }
        for (const bool isKnown : {false, true}) {
            EmptyNote::SetKnown(rows, isKnown);
            EXPECT_EQ(isEmpty(), isKnown) << "the server has answered";
        }
    }
}

/// Five cells for a hundred entries, in a view of the screen's width.
struct WrapScrollRectTest : WidgetsTest {
    UIWrapScrollRect* list;
    Ref<SceneObject> content;

    UIWrapScrollRect& Open(ScrollMovement movement, int maxPerLine) {
        const Ref<SceneObject> object = SceneObject::Create("view", screen);
        object->Add<Box>().Attach({0, 0}, {0, 0}, {300, 400});
        Box& box = SceneObject::Create("content", object)->Add<Box>();
        box.SetPivot({0, 1});
        content = &box.Owner();
        for (int i = 0; i < 5; ++i) {
            const Ref<SceneObject> cell = SceneObject::Create("cell", content);
            cell->Add<Box>();
            cell->Add<UIWrapScrollRectItem>();
        }
        object->Add<ScrollView>([&](ScrollView& view) {
            view.horizontal = true, view.vertical = false;
            view.movement = movement;
            view.SetContent(&box);
        });
        list = &object->Add<UIWrapScrollRect>([&](UIWrapScrollRect& wrap) { wrap.maxPerLine = maxPerLine; });
        Loop::Frame(0.02);
        return *list;
    }
    std::string Shown() const {
        std::string entries;
        for (int i = 0; i < content->ChildCount(); ++i)
            entries += std::to_string(content->Child(i)->Get<UIWrapScrollRectItem>()->DataIndex()) + " ";
        return entries;
    }
};

TEST_F(WrapScrollRectTest, CellsThatLeaveTheViewComeBackOnTheOtherSideUpToTheEnd) {
    UIWrapScrollRect& wrap = Open(ScrollMovement::Elastic, 1);
    EXPECT_EQ(Shown(), "0 1 2 3 4 ");
    ScrollView& view = *wrap.scrollRect;
    for (int i = 0; i < 100; ++i) {
        view.SetVelocity({-2000, 0});
        Loop::Frame(0.02);
    }
    EXPECT_GT(content->Child(0)->Get<UIWrapScrollRectItem>()->realIndex, 10);
    for (int i = 0; i < 200; ++i) wrap.SwapFirstToLast();
    EXPECT_EQ(Shown(), "95 96 97 98 99 ");
    for (int i = 0; i < 200; ++i) wrap.SwapLastToFirst();
    EXPECT_EQ(Shown(), "0 1 2 3 4 ");
}

TEST_F(WrapScrollRectTest, WithoutAnEndTheListGoesOnBeforeItsBeginning) {
    UIWrapScrollRect& wrap = Open(ScrollMovement::Unrestricted, 2);
    wrap.SwapLastToFirst();
    EXPECT_EQ(Shown(), "99 0 1 2 3 ");
    const Vector3 place = content->Child(0)->transform.LocalPosition();
    EXPECT_EQ(place, Vector3(-50, -100, 0));  // one column to the left, in its second line
}

TEST_F(WidgetsTest, AGridFillsLinesOrColumns) {
    ZKUIGrid& grid = SceneObject::Create("grid", screen)->Add<ZKUIGrid>();
    for (int i = 0; i < 4; ++i) SceneObject::Create("cell", &grid.Owner())->Add<Box>();
    grid.Owner().Child(1)->SetActive(false);
    grid.cellSize = {100, 50};
    grid.cellSpacing = {10, 10};
    grid.maxPerLine = -2;
    const auto last = [&] { return Vector2(grid.Owner().Child(3)->transform.LocalPosition()); };
    grid.Reposition();
    EXPECT_EQ(grid.maxPerLine, 2);
    EXPECT_EQ(last(), Vector2(50, -60));
    grid.arrangement = GridArrangement::Horizontal;
    grid.incluseInactive = true;
    grid.Reposition();
    EXPECT_EQ(last(), Vector2(160, -60));
}

TEST_F(WidgetsTest, TheColumnsOfAGridSpreadOverItsWidth) {
    const Ref<SceneObject> object = SceneObject::Create("grid", screen);
    object->Add<Box>().SetSize({500, 300});
    GridLayout& grid = object->Add<GridLayout>();
    grid.SetColumns(3);
    grid.SetCellSize({100, 100});
    object->Add<GridContentScaler>();
    for (int i = 0; i < 3; ++i) SceneObject::Create("cell", object)->Add<Box>();
    Loop::Run(0.1);
    const auto left = [&](int i) { return object->Child(i)->Get<Box>()->WorldCorners()[0].x; };
    const float edge = object->Get<Box>()->WorldCorners()[0].x;
    EXPECT_EQ(left(0) - edge, 50);
    EXPECT_EQ(left(2) - edge, 350);
}

TEST_F(WidgetsTest, OnlyOneToggleOfAGroupIsOn) {
    const Ref<SceneObject> tabs = SceneObject::Create("tabs", screen);
    const Ref<ToggleGroup> group = &tabs->Add<ToggleGroup>();
    Ref<Toggle> toggles[2];
    int calls = 0;
    for (Ref<Toggle>& toggle : toggles) {
        toggle = &SceneObject::Create("tab", tabs)->Add<Toggle>();
        toggle->SetGroup(group);
        toggle->onValueChanged.Add([&](bool) { ++calls; });
    }
    for (const bool isShown : {true, false}) {
        tabs->SetActive(isShown);
        calls = 0;
        toggles[1]->SetOn(true);
        toggles[0]->SetOn(true);
        EXPECT_TRUE(toggles[0]->IsOn());
        EXPECT_FALSE(toggles[1]->IsOn());
        EXPECT_EQ(calls, 2);
    }
}

TEST_F(WidgetsTest, ATapOnTheOpenMainTabLeadsToTheNextOfItsTabs) {
    MainTabsController& menu = SceneObject::CreateTemplate("menu")->Add<MainTabsController>();
    MainTabsController::instance = &menu;
    const Ref<ToggleGroup> group = &screen->Add<ToggleGroup>();
    SwitchSubTabComponent& tabs = SceneObject::Create("tabs", screen)->Add<SwitchSubTabComponent>();
    for (int i = 0; i < 3; ++i) {
        tabs.subTab.push_back(&SceneObject::Create("tab", screen)->Add<Toggle>());
        tabs.subTab.back()->SetGroup(group);
    }
    std::string way;
    for (tabs.tabIdx = menu.currentTabIndex; way.size() < 4;) {
        tabs.OnClick();
        for (int i = 0; i < 3; ++i)
            if (tabs.subTab[i]->IsOn()) way += std::to_string(i);
    }
    EXPECT_EQ(way, "0120");
    ++menu.currentTabIndex;
    tabs.OnClick();
    EXPECT_TRUE(tabs.subTab[0]->IsOn()) << "another main tab is open";
    MainTabsController::instance = nullptr;
}

TEST_F(WidgetsTest, SubTabsOfLockedFeaturesArePassedOver) {
    GameConfigManager::LoadAll();
    ChangeSubtabComp& tabs = SceneObject::Create("tabs", screen)->Add<ChangeSubtabComp>([&](auto& made) {
        made.tglGroup = &screen->Add<ToggleGroup>();
        for (int i = 0; i < 3; ++i) {
            made.subTabs.push_back(SceneObject::Create("tab", screen));
            made.subTabs[i]->template Add<Toggle>();
        }
        made.subTabs[1]->template Add<FeatureUnlockComponent>().featureType = GameFeature::Arena;
    });
    std::string way;
    for (int tap = 0; tap < 3; ++tap) {
        way += std::to_string(tabs.currentIdx);
        EXPECT_TRUE(tabs.subTabs[tabs.currentIdx]->Get<Toggle>()->IsOn());
        Messages::Send(MessageType::OnSameTabClicked);
    }
    EXPECT_EQ(way, "020");
}

}  // namespace talvenor
