#include "engine/describe/Describe.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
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
DESCRIBE(OfferRow, Member<&Self::imgIcon>(), Member<&Self::txtName>(),
         Member<&Self::btnBuy, &Self::OnClickedBuy>());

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
DESCRIBE(PopupMarket, Operation<&Self::OnEscapePress>().Button(), Member<&Self::txtName>(),
         Member<&Self::tglTabs, &Self::OnTabChanged>().Count(3).Caption("Weapons|Armour|Food"),
         Member<&Self::sldReputation>(), Member<&Self::pnlOffers>().Rows<OfferRow>(),
         Member<&Self::ipOrder, &Self::OnOrderChanged>(), Member<&Self::pnlFooter>(),
         Member<&Self::btnRefresh, &Self::OnClickedRefresh>().In("pnlFooter"),
         Operation<&Self::OnClickedAskSmith>().Button().In("pnlFooter"), Member<&Self::neighbour>());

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
    EXPECT_EQ(std::exchange(market.log, ""), "tab1 tab1 tab2 ");

    Tap(market.ipOrder);
    Input::FeedText("Öl");
    Input::FeedKey(Key::Backspace, true);
    Loop::Frame(0.01);
    EXPECT_EQ(market.ipOrder->GetText(), "Ö");
    EXPECT_EQ(std::exchange(market.log, ""), "Öl Ö ");

    market.btnRefresh->SetInteractable(false);
    Tap(market.btnRefresh);
    EXPECT_EQ(market.log, "");
    Tap(Ref(market.Owner().FindChild("Card/Header/OnEscapePress")->Get<Button>()));
    EXPECT_FALSE(market.Owner().IsActive());
    EXPECT_FALSE(market.neighbour);
}

TEST_F(ScreenTemplatesTest, RowsAreReusedAndFindTheirOwnWidgets) {
    PopupMarket& market = Open();
    market.txtName->SetText("Market");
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
    EXPECT_EQ(market.txtName->GetText(), "Market");

    Rows(market.pnlOffers, 1, fill);
    EXPECT_FALSE(last->IsActive());
    Rows(market.pnlOffers, 2, fill, {.first = 1, .reversed = true});  // child 0 is a heading
    EXPECT_EQ(market.pnlOffers->ChildCount(), 3);
    EXPECT_EQ(last->Get<OfferRow>()->offer, 0);
    EXPECT_TRUE(last->IsActive());
}

}  // namespace talvenor
