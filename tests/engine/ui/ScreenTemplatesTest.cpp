#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/io/Content.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "support/EngineTest.h"

namespace talvenor {

struct OfferRow : Component {
    Ref<Image> imgIcon;
    Ref<Label> txtName;
    Ref<Button> btnBuy;
    int offer = 0;
    static inline int bought = -1;
    void OnClickedBuy() { bought = offer; }
};
DESCRIBE(OfferRow, MEMBERS(imgIcon, txtName), Member<&Self::btnBuy, &Self::OnClickedBuy>());

/// A small dialog that nobody has designed yet.
struct PopupMarket : Component {
    Ref<Label> txtName;  // its rows have members of the same name
    Ref<Slider> sldReputation;
    std::vector<Ref<Toggle>> tglTabs;
    Ref<SceneObject> pnlOffers, pnlFooter;
    Ref<TextInput> ipOrder;
    Ref<Button> btnRefresh;
    Ref<PopupMarket> neighbour;
    std::string log;

    void OnEscapePress() { Owner().SetActive(false); }
    void OnTabChanged(int tab) { log += "tab" + std::to_string(tab) + ' '; }
    void OnOrderChanged(const Text& text) { log += text + ' '; }
    void OnClickedRefresh() { log += "refresh "; }
    void OnClickedAskSmith() { log += "smith "; }
};
DESCRIBE(PopupMarket, Operation<&Self::OnEscapePress>().Button(), MEMBERS(txtName),
         Member<&Self::tglTabs, &Self::OnTabChanged>().Count(3).Caption("Weapons|Armour|Food"),
         MEMBERS(sldReputation), Member<&Self::pnlOffers>().Rows<OfferRow>(),
         Member<&Self::ipOrder, &Self::OnOrderChanged>(), MEMBERS(pnlFooter),
         Member<&Self::btnRefresh, &Self::OnClickedRefresh>().In("pnlFooter"),
         Operation<&Self::OnClickedAskSmith>().Button().In("pnlFooter"), MEMBERS(neighbour, log));

struct ScreenTemplatesTest : EngineTest {
    Ref<SceneObject> screen = SceneObject::Create("screen");
    ScreenTemplatesTest() {
        screen->Add<Canvas>();
        Input::Reset();
    }
    PopupMarket& Open() {
        auto dialog = SceneObject::Copy(ScreenTemplates::Find("Dialogs/PopupMarket"), screen);
        Loop::Frame(0.01);
        return *dialog->Get<PopupMarket>();
    }
    template <class Widget>
    static void Tap(const Ref<Widget>& widget) {
        Box& box = *widget->Owner().template Get<Box>();
        Vector2 middle = box.ToScreen() * box.Area().Center();
        Input::FeedTouch(0, Touch::Phase::Began, middle);
        Input::FeedTouch(0, Touch::Phase::Ended, middle);
        Loop::Run(0.05);
    }
};

TEST_F(ScreenTemplatesTest, ADescribedComponentCanBeSeenUsedAndClosedAtOnce) {
    PopupMarket& market = Open();
    Tap(market.btnRefresh);
    Tap(Ref(market.pnlFooter->FindChild("OnClickedAskSmith")->Get<Button>()));
    EXPECT_EQ(std::exchange(market.log, ""), "refresh smith ");

    Tap(market.tglTabs[1]);
    Tap(market.tglTabs[2]);
    EXPECT_TRUE(market.tglTabs[2]->IsOn());
    EXPECT_FALSE(market.tglTabs[1]->IsOn());
    EXPECT_EQ(std::exchange(market.log, ""), "tab1 tab2 ");

    Tap(market.ipOrder);
    Input::FeedText("Öl");
    Input::FeedKey(Key::Backspace, true);
    Loop::Frame(0.01);
    EXPECT_EQ(market.ipOrder->GetText(), "Ö");
    EXPECT_EQ(std::exchange(market.log, ""), "Öl Ö ");

    market.btnRefresh->SetInteractable(false);
    Tap(market.btnRefresh);
    EXPECT_EQ(market.log, "");
    Box& card = *market.Owner().FindChild("Card")->Get<Box>();
    Vector2 corner = card.ToScreen() * Vector2(card.Area().x, 0);
    PictureRef picture = DrawPicture(1080, 1920, [](Painter& painter) { Screen::Draw(painter); });
    auto pixel = [&](float x) { return picture->Pixels()[960 * 1080 + static_cast<int>(x)]; };
    EXPECT_GT(pixel(corner.x + 20) & 0xFF, 0x80u);  // the card's blue
    EXPECT_EQ(pixel(0), 0xFF000000);

    Tap(Ref(market.Owner().FindChild("Card/Header/OnEscapePress")->Get<Button>()));
    EXPECT_FALSE(market.Owner().IsActive());
    EXPECT_FALSE(market.neighbour);
}

TEST_F(ScreenTemplatesTest, RowsAreReusedAndFindTheirOwnWidgets) {
    PopupMarket& market = Open();
    market.txtName->SetText("Market");
    PictureRef shown = DrawPicture(8, 8, [](Painter&) {});
    market.pnlOffers->Child(0)->Get<OfferRow>()->imgIcon->SetPicture(shown);
    auto fill = [](int i, OfferRow& row) {
        row.offer = i;
        row.txtName->SetText("offer " + std::to_string(i));
    };
    Rows(market.pnlOffers, 3, fill);
    Loop::Frame(0.01);
    Ref<SceneObject> last = market.pnlOffers->Child(2);
    Tap(last->Get<OfferRow>()->btnBuy);
    EXPECT_EQ(OfferRow::bought, 2);
    EXPECT_EQ(last->Get<OfferRow>()->txtName->GetText(), "offer 2");
    EXPECT_EQ(last->Get<OfferRow>()->imgIcon->GetPicture(), shown);
    EXPECT_EQ(market.txtName->GetText(), "Market");

    Rows(market.pnlOffers, 1, fill);
    EXPECT_FALSE(last->IsActive());
    Rows(market.pnlOffers, 2, fill, {.first = 1, .reversed = true});  // child 0 is a heading
    EXPECT_EQ(market.pnlOffers->ChildCount(), 3);
    EXPECT_EQ(last->Get<OfferRow>()->offer, 0);
    EXPECT_TRUE(last->IsActive());
}

/// Content files of a test's own, in place of the game's.
class OwnContent {
public:
    OwnContent() {
        std::filesystem::create_directories(folder_ / "content/handmade/Dialogs");
        std::filesystem::copy("content/handmade/Dialogs/Theme.json", folder_ / "content/handmade/Dialogs");
        std::filesystem::current_path(folder_);
        Content::OnChanged()(folder_);
    }
    ~OwnContent() {
        std::filesystem::current_path(before_);
        std::filesystem::remove_all(folder_);
        Content::OnChanged()(folder_);
    }
    static void Write(const std::string& name, std::string_view text) {
        WriteFile("Dialogs/" + name + ".json", text);
    }
    static void WriteFile(const std::string& path, std::string_view text) {
        const std::filesystem::path file = "content/handmade/" + path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }

private:
    std::filesystem::path before_ = std::filesystem::current_path();
    std::filesystem::path folder_ =
        std::filesystem::temp_directory_path() / ("talvenor-screens-" + std::to_string(getpid()));
};

TEST_F(ScreenTemplatesTest, ADesignersFileChangesTheElementsItNames) {
    OwnContent content;
    OwnContent::Write("NightMarket", R"json({
        "class": "PopupMarket", "PopupMarket": {"log": "open "},
        "elements": {"btnRefresh": {"hidden": true, "Image": {"color": "#804020"}},
                     "OnClickedAskSmith": {"Button": {"calls": "OnTabChanged(7)"}, "children": []},
                     "btnSell": {}, "txtName": {"Label": {"colour": "red"}}}})json");
    std::vector<std::string> errors;
    LogWatcher watcher([&](LogLevel, std::string_view line) { errors.emplace_back(line); });
    auto& market =
        *SceneObject::Copy(ScreenTemplates::Find("Dialogs/NightMarket"), screen)->Get<PopupMarket>();
    EXPECT_EQ(errors, (std::vector<std::string>{
                          "content/handmade/Dialogs/NightMarket.json: the screen has no element btnSell",
                          "Dialogs/NightMarket: txtName: colour: Label has no such member"}));
    EXPECT_FALSE(market.btnRefresh->Owner().IsActive());
    EXPECT_EQ(market.btnRefresh->Owner().Get<Image>()->GetColor(),
              (Color{128 / 255.f, 64 / 255.f, 32 / 255.f}));
    Tap(Ref(market.pnlFooter->FindChild("OnClickedAskSmith")->Get<Button>()));
    EXPECT_EQ(market.log, "open tab7 ");
}

/// Returns where a widget is seen on the screen; empty if it is hidden.
template <class Widget>
Rect Seen(const Ref<Widget>& widget) {
    const Box& box = *widget->Owner().template Get<Box>();
    if (!widget->Owner().IsShown()) return {};
    const Vector2 corner = box.ToScreen() * Vector2{box.Area().x, box.Area().y};
    return {corner.x, corner.y, box.Width(), box.Height()};
}

TEST_F(ScreenTemplatesTest, APlanLaysElementsOutAndHidesTheOthers) {
    OwnContent content;
    OwnContent::WriteFile(
        "Widgets/OfferRow.json",
        R"json({"look": "row", "arrange": [["imgIcon", ["txtName"], {"btnBuy": "mainButton"}]]})json");
    OwnContent::Write("PopupMarket", R"json({"frame": "page", "head": ["txtName"],
        "arrange": ["UI_OFFERS", {"pnlFooter": ["OnClickedAskSmith", "btnRefresh"]}, "pnlOffers"],
        "elements": {"btnRefresh": {"children": [{"name": "ipOrder", "TextInput": {}}]}}})json");
    PopupMarket& market = Open();
    const Ref<Button> smith = market.pnlFooter->FindChild("OnClickedAskSmith")->Get<Button>();
    const Rect left = Seen(smith), right = Seen(market.btnRefresh), name = Seen(market.txtName);
    EXPECT_GT(name.y, left.Top());
    EXPECT_EQ(left.y, right.y);
    EXPECT_GT(right.x, left.Right());
    EXPECT_TRUE(market.sldReputation);
    EXPECT_TRUE(Seen(market.sldReputation).IsEmpty());
    EXPECT_EQ(market.ipOrder->Owner().Parent()->name, "btnRefresh") << "not one that nobody sees";

    const Ref<OfferRow> row = market.pnlOffers->Child(0)->Get<OfferRow>();
    EXPECT_LT(Seen(row->imgIcon).Right(), Seen(row->txtName).x);
    EXPECT_LT(Seen(row->txtName).Right(), Seen(row->btnBuy).x);
    row->offer = 5;
    Tap(row->btnBuy);
    EXPECT_EQ(OfferRow::bought, 5);
}

TEST_F(ScreenTemplatesTest, ALineThatCanShrinkPushesNothingOutOfItsRow) {
    OwnContent content;
    OwnContent::WriteFile("Widgets/Tower.json",
                          R"json({"Box": {"sizeDelta": [300, 100]}, "HorizontalLayout": {},
        "children": [{"name": "Name", "Label": {"text": "The tower in the far west",
                                                "style": {"size": 40, "smallest": 10, "wrap": false}}},
                     {"name": "Sign", "LayoutElement": {"least": [100, 100], "preferred": [100, 100]}}]})json");
    const Ref<SceneObject> row = SceneObject::Copy(ScreenTemplates::Find("Widgets/Tower"), screen);
    Loop::Frame(0.01);
    EXPECT_GT(row->FindChild("Name")->Get<Label>()->PreferredSize().x, 200);
    EXPECT_FLOAT_EQ(row->FindChild("Name")->Get<Box>()->Width(), 200);
    EXPECT_FLOAT_EQ(row->FindChild("Sign")->Get<Box>()->Width(), 100);
}

/// Paints a widget 200 pixels wide, and returns the first column with pure red, or -1.
static int FirstRed(Graphic& widget) {
    constexpr int kWidth = 200, kHeight = 50;
    const PictureRef painted = DrawPicture(kWidth, kHeight, [&](Painter& painter) {
        widget.Paint(painter, {0, 0, kWidth, kHeight});
    });
    for (int x = 0; x < kWidth; ++x)
        for (int y = 0; y < kHeight; ++y)
            if ((painted->Pixels()[y * kWidth + x] & 0xFFFFFF) == 0xFF0000) return x;
    return -1;
}

TEST_F(ScreenTemplatesTest, TextsHaveAnOutlineWhereNoPanelIsBehindThem) {
    OwnContent content;
    OwnContent::WriteFile("Widgets/Words.json",
                          R"json({"Label": {"text": "Words", "outlineOnPictures": "#ff0000"}})json");
    OwnContent::Write("Signs", R"json({"children": [
        {"Image": {"blank": "#2d3f92"}, "children": [{"look": "Words"}]},
        {"Image": {}, "children": [{"look": "Words"}]},
        {"Image": {"blank": "#00000000"}, "children": [{"look": "Words"}]}]})json");
    const Ref<SceneObject> signs = SceneObject::Copy(ScreenTemplates::Find("Dialogs/Signs"), screen);
    signs->Child(1)->Get<Image>()->SetPicture(DrawPicture(1, 1, [](Painter&) {}));
    const auto isOutlined = [&](int sign) {
        return FirstRed(*signs->Child(sign)->GetInChildren<Label>()) >= 0;
    };
    EXPECT_FALSE(isOutlined(0));
    EXPECT_TRUE(isOutlined(1)) << "on a picture";
    EXPECT_TRUE(isOutlined(2)) << "on the land behind the page";
}

TEST_F(ScreenTemplatesTest, AWidgetHasTheColoursOfEachPlaceWhereItStands) {
    const OwnContent content;
    OwnContent::WriteFile("Dialogs/Theme.json", R"json({"colors": {"panel": "#000000"},
        "places": {"castle": {"panel": "#ff0000", "screens": ["Clan"]},
                   "moon": {"panel": "#0000ff", "screens": ["Matrix"]}}})json");
    OwnContent::WriteFile("Widgets/Panel.json", R"json({"Image": {"color": "$panel"}})json");
    const auto colorIn = [&](const std::string& name) {
        OwnContent::Write(name, R"json({"children": [{"look": "Panel"}]})json");
        return ScreenTemplates::Find("Dialogs/" + name)->Child(0)->Get<Image>()->GetColor();
    };
    EXPECT_EQ(colorIn("ClanHall"), (Color{1, 0, 0}));
    EXPECT_EQ(colorIn("MatrixBoard"), (Color{0, 0, 1}));
    EXPECT_EQ(colorIn("Road"), (Color{0, 0, 0}));
}

struct EnglishAgain {
    ~EnglishAgain() { Language::Choose("English"); }
};

TEST_F(ScreenTemplatesTest, APictureTurnsWhereTextsRunFromTheRight) {
    EnglishAgain after;
    OwnContent content;
    OwnContent::WriteFile("Texts/English.tsv", "UI_BUY\tBuy\n");
    OwnContent::WriteFile("Texts/Arabic.tsv", "UI_BUY\tشراء\n");
    OwnContent::Write("Signs", R"json({"Image": {"turns": true}, "children": []})json");
    const Ref<SceneObject> made = ScreenTemplates::Find("Dialogs/Signs");
    const Ref<SceneObject> signs = SceneObject::Copy(made, screen);
    Image& image = *signs->Get<Image>();
    image.SetPicture(DrawPicture(20, 5, [](Painter& painter) {
        painter.Rectangle({0, 0, 10, 5}, {1, 0, 0});
    }));
    EXPECT_EQ(FirstRed(image), 0);
    Language::Choose("Arabic");
    EXPECT_GE(FirstRed(image), 100);
    EXPECT_NE(ScreenTemplates::Find("Dialogs/Signs"), made);
    Language::Choose("English");
    EXPECT_EQ(ScreenTemplates::Find("Dialogs/Signs"), made) << "or else each change would take more memory";
}

TEST_F(ScreenTemplatesTest, LabelsAreTranslatedWheneverTheyComeIntoAction) {
    EnglishAgain after;
    OwnContent content;
    OwnContent::WriteFile("Texts/German.tsv", "UI_BUY\tKaufen\n");
    OwnContent::WriteFile("Texts/French.tsv", "UI_BUY\tAcheter\n");
    OwnContent::Write("Signs", R"json({"children": [{"name": "buy", "Label": {"text": "UI_BUY"}},
                                                    {"name": "price", "Label": {"text": "UI_BUY"}}]})json");
    Language::Choose("German");
    const Ref<SceneObject> signs = SceneObject::Copy(ScreenTemplates::Find("Dialogs/Signs"), screen);
    Label &buy = *signs->FindChild("buy")->Get<Label>(), &price = *signs->FindChild("price")->Get<Label>();
    EXPECT_EQ(buy.GetText(), "Kaufen");
    price.SetText("500");
    signs->SetActive(false);
    Language::Choose("French");
    signs->SetActive(true);
    EXPECT_EQ(buy.GetText(), "Acheter");
    EXPECT_EQ(price.GetText(), "500");
}

TEST_F(ScreenTemplatesTest, TheDumpedFileBuildsTheSameScreen) {
    std::string plain = ScreenTemplates::Dump("Dialogs/PopupMarket");
    OwnContent content;
    OwnContent::Write("PopupMarket", plain);
    EXPECT_EQ(ScreenTemplates::Dump("Dialogs/PopupMarket"), plain);
    Tap(Open().btnRefresh);
    OwnContent::Write("Broken", "{\"children\": [3]}");
    EXPECT_FALSE(ScreenTemplates::Find("Dialogs/Broken"));
    EXPECT_FALSE(ScreenTemplates::Find("Dialogs/../PopupMarket"));
}

}  // namespace talvenor
