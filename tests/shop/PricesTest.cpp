#include "data/Me.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/CostLabel.h"
#include "ui/widgets/OwnedCurrency.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

struct PricesTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");
    PricesTest() {
        GameConfigManager::LoadAll();
        SetPlayerMe(me);
        Own(100);
    }
    ~PricesTest() override { SetPlayerMe(nullptr); }
    void Own(int gems) const { me->Currency.ImportFromPlayFab({{"GE", gems}}); }
};

TEST_F(PricesTest, AButtonShowsBeforeTheTapWhetherThePlayerCanPay) {
    const Ref<SceneObject> object = SceneObject::Create("buy");
    Button& button = object->Add<Button>();
    Label& label = object->Add<Label>();
    Image& panel = object->Add<Image>();
    struct {
        int price, owned;
        bool canPay;
        std::string text;
    } cases[] = {{100, 100, true, "100"}, {101, 100, false, "101"}, {0, 0, true, Translate("UI_FREE")}};
    for (const auto& c : cases) {
        Own(c.owned);
        PriceTag::Show(button, "GE", c.price);
        EXPECT_EQ(label.GetText(), c.text);
        EXPECT_EQ(object->Get<PriceTag>()->CanPay(), c.canPay);
        EXPECT_EQ(label.GetColor() == Theme::ColorOf("missing"), !c.canPay) << c.price;
        EXPECT_EQ(panel.GetMaterial() != nullptr, !c.canPay) << c.price;
        EXPECT_TRUE(button.IsInteractable()) << "a tap tells what is missing";
    }
    PriceTag::Show(button, "GE", 300);
    Own(300);
    Loop::Frame(0.02);
    EXPECT_EQ(panel.GetMaterial(), nullptr) << "what has come counts at once";
}

TEST_F(PricesTest, ACostFollowsWhatThePlayerHas) {
    const Ref<SceneObject> object = SceneObject::Create("cost");
    Label& label = object->Add<Label>();
    CostLabel::Show(label, "GE", 150);
    EXPECT_EQ(label.GetText(), GameUtils::MakeOweAndRequireText(100, 150));
    Own(200);
    Loop::Frame(0.02);
    EXPECT_EQ(label.GetText(), GameUtils::MakeOweAndRequireText(200, 150));
}

TEST_F(PricesTest, ABalanceCountsToItsNewValue) {
    const Ref<SceneObject> bar = SceneObject::Create("bar");
    Label& label = bar->Add<Label>();
    bar->Add<OwnedCurrency>([](OwnedCurrency& owned) { owned.code = "GE"; });
    EXPECT_EQ(label.GetText(), "100");
    for (const int now : {700, 3}) {
        const Text before = label.GetText();
        Own(now);
        Loop::Frame(0.02);
        EXPECT_NE(label.GetText(), before);
        EXPECT_NE(label.GetText(), std::to_string(now));
        Loop::Run(1);
        EXPECT_EQ(label.GetText(), std::to_string(now));
    }
}

}  // namespace talvenor
