#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "ui/ActionBackUI.h"
#include "ui/Dialogs.h"
#include "ui/Overlays.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct TestDialog : DialogWith<const char*> {
    static inline std::string heard;
    void Init() override { heard += "init "; }
    void Shown() override {
        heard += (param_ ? param_ : "") + std::string(" ");
        if (heard.ends_with("leave ")) CloseDialog();
        if (heard.ends_with("fail ")) throw std::runtime_error("as the test wants");
    }
    void Hidden() override { heard += "hidden "; }
};
/// A dialog that isn't modal. By default, dialogs are.
struct LightDialog : TestDialog {
    void Init() override {
        TestDialog::Init();
        isModelDialog = false;
    }
};
// Names that no dialog of the game has.
struct ResultDialog : TestDialog {};
struct PopupMail_old : TestDialog {};
struct PopupReward_old : LightDialog {};
struct PopupLevelUp_old : LightDialog {
    PopupLevelUp_old() { alwaysOnTop = true; }
};
DESCRIBE(ResultDialog, Extends<UIDialog>());
DESCRIBE(PopupMail_old, Extends<UIDialog>());
DESCRIBE(PopupReward_old, Extends<UIDialog>());
DESCRIBE(PopupLevelUp_old, Extends<UIDialog>());

class DialogsTest : public EngineTest {
protected:
    DialogsTest() {
        Dialogs::Open();
        Overlays::Open();
        TestDialog::heard.clear();
    }
    static constexpr UIDialogName kModal = UIDialogName::ResultDialog;

    static UIDialogName NameOf(char letter) {
        return letter == 'a'   ? UIDialogName::ResultDialog
               : letter == 'b' ? UIDialogName::PopupMail_old
               : letter == 'p' ? UIDialogName::PopupReward_old
                               : UIDialogName::PopupLevelUp_old;
    }
    /// Returns what is seen, from back to front; the shade is '#'.
    static std::string Order() {
        std::string order;
        const Ref<SceneObject> view = UIManager::Instance().rtViewRect();
        for (int i = 0; i < view->ChildCount(); ++i) {
            if (!view->Child(i)->IsActive()) continue;
            order += '#';
            for (char letter : {'a', 'b', 'p', 't'})
                if (view->Child(i)->name == ToString(NameOf(letter))) order.back() = letter;
        }
        return order;
    }
    static void PressBack() {
        Input::FeedKey(Key::Escape, true);
        Loop::Frame(0.02);
        Input::FeedKey(Key::Escape, false);
        Loop::Frame(0.02);
    }
    static UIManager& Screens() { return UIManager::Instance(); }
};

TEST_F(DialogsTest, LieOverEachOtherWithTheShadeBelowTheOneToAnswer) {
    // a and b are modal, p is not, t stays on top; '+' shows, '-' hides, '!' destroys, '*' hides all.
    const struct {
        const char *steps, *order;
    } cases[] = {
        {"+a", "#a"},    {"+a-a", ""},        {"+a+b", "a#b"},     {"+a+b-b", "#a"},    {"+a+b-a", "#b"},
        {"+p", "p"},     {"+a+p", "#ap"},     {"+a+p-a", "#p"},    {"+p+a+b-b", "p#a"}, {"+a+b+a", "a#b"},
        {"+t+a", "#at"}, {"+t+p+a-a", "p#t"}, {"+a+b-a+a", "b#a"}, {"+a+b!b", "#a"},    {"+a+p!a", "p"},
        {"+a+b+p*", ""}, {"+a+p+b-b", "a#p"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.steps);
        UIDialogManager::Instance().DestroyAllDialogsLoaded();
        Loop::Frame(0.02);
        for (const char* step = c.steps; *step; ++step) {
            if (*step == '+') Screens().ShowDialog(NameOf(*++step), "");
            if (*step == '-') Screens().HideDialog(NameOf(*++step));
            if (*step == '!') Screens().DestroyDialog(NameOf(*++step));
            if (*step == '*') UIDialogManager::Instance().HideAllActiveDialogs();
        }
        EXPECT_EQ(Order(), c.order);
    }
}

TEST_F(DialogsTest, TheMenuStaysHiddenWhenPagesSwitch) {
    const auto open = [](char letter) {
        Screens().ShowDialog(NameOf(letter), "");
        return UIDialogManager::Instance().GetDialogShownByDialogName(NameOf(letter));
    };
    const Ref<UIDialog> first = open('p'), second = open('t');
    for (const Ref<UIDialog>& page : {first, second})
        page->beginShowScale = Vector3(1), page->showTime = 0.2f;
    second->CloseDialog();
    Loop::Run(0.3);

    EXPECT_EQ(open('t')->canvasGroup->alpha, 0) << "a page alone fades in";
    first->CloseDialog();
    EXPECT_EQ(second->canvasGroup->alpha, 1);
    second->CloseDialog();
    EXPECT_EQ(open('p')->canvasGroup->alpha, 1);
}

TEST_F(DialogsTest, ACardBelowAPageStaysHiddenWhenAnotherOpens) {
    Screen::SetWatched(true);
    Screens().ShowDialog(NameOf('a'), "");
    SceneObject::Copy(Resources::Load<SceneObject>("Widgets/OverPanel"),
                      &Screens().GetTopDialogShowing()->Owner());
    Screens().ShowDialog(NameOf('p'), "");
    Screens().GetTopDialogShowing()->beginShowScale = Vector3(1);
    Loop::Run(0.3);
    Screens().ShowDialog(NameOf('b'), "");
    EXPECT_FALSE(Scenes::Find("Afterimage"));
    Screen::SetWatched(false);
}

TEST_F(DialogsTest, APanelThatClosesIsSeenToFade) {
    Screen::SetWatched(true);
    const Ref<SceneObject> dialog = SceneObject::Create("Dialog");
    const auto panel = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/OverPanel"), dialog);
    const auto isFading = [] { return static_cast<bool>(Scenes::Find("Afterimage")); };
    Loop::Run(0.3);
    panel->SetActive(false);
    EXPECT_TRUE(isFading());
    Loop::Run(0.3);
    EXPECT_FALSE(isFading());

    panel->SetActive(true);
    panel->SetActive(false);
    EXPECT_FALSE(isFading()) << "it wasn't seen yet";
    panel->SetActive(true);
    Loop::Run(0.3);
    dialog->SetActive(false);
    EXPECT_FALSE(isFading()) << "the dialog fades as a whole";
    Screen::SetWatched(false);
}

TEST_F(DialogsTest, ServeAgainUntilTheyAreDestroyed) {
    Screens().ShowDialog(kModal, "one");
    Screens().ShowDialog(kModal, "ignored");
    Screens().HideDialog(kModal);
    Screens().HideDialog(kModal);
    Screens().ShowDialog(kModal, "two");
    EXPECT_EQ(std::exchange(TestDialog::heard, ""), "init one hidden two ");

    // A dialog that is destroyed when it is hidden can be shown again in the same frame.
    const Ref<UIDialog> dialog = Screens().GetTopDialogShowing();
    dialog->hideAction = HideAction::Destroy;
    Screens().HideDialog(kModal);
    Screens().ShowDialog(kModal, "three");
    Loop::Frame(0.02);
    EXPECT_FALSE(dialog);
    EXPECT_EQ(Order(), "#a");
    EXPECT_EQ(TestDialog::heard, "hidden init three hidden ");
}

TEST_F(DialogsTest, OneThatClosesWhileItOpensIsGone) {
    Screens().ShowDialog(kModal, "leave");
    EXPECT_EQ(Order(), "");
    Screens().ShowDialog(kModal, "stay");
    EXPECT_EQ(Order(), "#a");
    EXPECT_EQ(TestDialog::heard, "init leave hidden stay ");
}

TEST_F(DialogsTest, OneThatFailsWhileItOpensGoesAndCanBeOpenedAgain) {
    const LogWatcher watcher([](LogLevel, std::string_view) {});
    Screens().ShowDialog(kModal, "fail");
    EXPECT_FALSE(UIDialogManager::Instance().IsDialogActivating(kModal));
    Screens().ShowDialog(kModal, "again");
    EXPECT_EQ(TestDialog::heard, "init fail hidden again ");
}

TEST_F(DialogsTest, OpeningADialogWithoutItsDataThrows) {
    EXPECT_THROW(Screens().ShowDialog(kModal, 7), std::invalid_argument) << "what another dialog takes";
    GameConfigManager::LoadAll();
    EXPECT_THROW(Screens().ShowDialog(UIDialogName::PopupTrialHero), std::invalid_argument);
    EXPECT_EQ(Order(), "");
    Screens().ShowDialog(kModal);
    EXPECT_EQ(Order(), "#a") << "many need nothing";
}

TEST_F(DialogsTest, TheBackKeyClosesTheNewestThing) {
    Screens().ShowDialog(NameOf('a'), "");
    Screens().ShowDialog(NameOf('p'), "");
    Screens().ShowMessage("older");
    Screens().ShowMessage("question");
    EXPECT_TRUE(Screens().IsShowingTopUI());
    PressBack();
    EXPECT_TRUE(Screens().IsShowingTopUI()) << "the older one is still to be answered";
    PressBack();
    EXPECT_FALSE(Screens().IsShowingTopUI());
    EXPECT_EQ(Order(), "#ap");

    Screens().IsDisableEscape = true;
    Screens().ShowMessage("over the tutorial");
    PressBack();
    EXPECT_FALSE(Screens().IsShowingTopUI());
    PressBack();
    EXPECT_EQ(Order(), "#ap");
    Screens().IsDisableEscape = false;
    PressBack();
    EXPECT_EQ(Order(), "#a");
    PressBack();
    EXPECT_EQ(Order(), "");
    EXPECT_FALSE(ActionBackUI::HaveAnyUIOpen());
}

TEST_F(DialogsTest, ADialogIsInFrontOfASceneThatCameAfterIt) {
    Screens().ShowDialog(NameOf('a'), "");
    std::string asked;
    const auto put = [&](const char* name) {
        const Ref<SceneObject> part = SceneObject::Create(name);
        part->Add<Button>([&](Button& key) { key.onClick.Add([&asked, name] { asked += name; }); });
        part->Add<ActionBackUI>([](ActionBackUI& key) { key.isOfScene = true; });
        return part;
    };
    put("menu ");
    const Ref<SceneObject> list = put("list ");
    PressBack();
    EXPECT_EQ(Order(), "");
    EXPECT_EQ(asked, "");
    PressBack();
    list->SetActive(false);
    PressBack();
    EXPECT_EQ(asked, "list menu ");
}

TEST(DialogWith, TellsADialogThatItDerivesFromItsPart) {
    struct Fight {
        int enemies = 0;
    };
    struct FightOnTile : Fight {
        int tile = 0;
    };
    struct Door : DialogWith<Fight> {
        int Enemies() const { return param_.enemies; }
    };
    struct TileDoor : DialogWith<FightOnTile, Door> {
        int Tile() const { return param_.tile; }
    };
    TileDoor door;
    door.Take(FightOnTile{{3}, 7}, false);
    EXPECT_EQ(door.Enemies(), 3);
    EXPECT_EQ(door.Tile(), 7);
}

}  // namespace talvenor
