#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/PFCatalog.h"
#include "engine/core/Messages.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rows.h"
#include "foundation/ZKSceneManager.h"
#include "items/ItemDetailsComp.h"
#include "items/PopupChoiceItem.h"
#include "items/UITooltipComponent.h"
#include "items/artifacts/ArtifactComp.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"
#include "ui/ActionBackUI.h"
#include "ui/Overlays.h"
#include "ui/UIDialogManager.h"

namespace talvenor {
namespace {

/// Remembers which dialogs were asked for.
struct AskedDialogs : UIDialogManager {
    void ShowDialog(UIDialogName name, std::any asked, bool) override {
        names += std::string(ToString(name)) + " ";
        parameter = std::move(asked);
    }
    std::string names;
    std::any parameter;  // of the last one
};

struct TooltipTest : EngineTest {
    AskedDialogs dialogs;
    UITooltipPopup* bubble;

    TooltipTest() {
        GameConfigManager::LoadAll();
        UIDialogManager::instance = &dialogs;
        Overlays::Open();
        bubble = UIManager::Instance().tooltipPopup.Get();
    }
    ~TooltipTest() override { UIDialogManager::instance = nullptr; }

    /// Creates an element at a place of the screen.
    static Ref<SceneObject> At(Vector2 place) {
        const Ref<SceneObject> object = SceneObject::Create("icon");
        object->transform.SetPosition({place, 0});
        return object;
    }
};

}  // namespace

TEST_F(TooltipTest, ATapOnACellTellsWhatItHolds) {
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    const Ref<SceneObject> cell =
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/ItemDetailsComp"), screen);
    struct {
        std::string_view id;
        std::string_view text, dialog;
    } cases[] = {
        {"GO", "UI_TOOLTIP_GOLD", ""},
        {"heroSkin_2", "", "PopupItemInfo "},
        {"ITEM_EMBLEM", "", "PopupChoiceItem "},
        {"ZEUS_AEGIS", "", "PopupArtifactInfo "},
        {"ZEUS_AEGIS_FRAGMENT", "", "PopupItemInfo "},
        {"GE", "UI_TOOLTIP_GEM", ""},  // the cell has forgotten what it was before
    };
    for (const auto& c : cases) {
        dialogs.names.clear();
        bubble->txt_content->SetText("");
        auto detail = MakeItemDetail(c.id, 3);
        if (!detail) {
            detail = std::make_shared<ItemDetail>();
            detail->itemID = c.id;
        }
        cell->Get<ItemDetailsComp>()->SetupItem(detail);
        cell->Get<Button>()->Click();
        EXPECT_EQ(bubble->txt_content->GetText(), c.text.empty() ? "" : Translate(c.text)) << c.id;
        EXPECT_EQ(dialogs.names, c.dialog) << c.id;
    }
}

TEST_F(TooltipTest, AChestTellsWhatThereIsToChooseFrom) {
    TestAccounts accounts;
    accounts.answers["GetCatalogItems"] = [](const auto&) {
        return TestAccounts::Json::parse(R"({"Catalog": [{"ItemId": "chest", "ItemClass": "ItemChoiceChest",
            "Container": {"ItemContents": ["ELIXIR", "REVIVE_POTION"]}}]})");
    };
    PFCatalog::StartDownloadCatalog();
    UITooltipComponent& tooltip = At({0, 0})->Add<UITooltipComponent>();
    tooltip.Setup(*MakeItemDetail("chest", 1));
    tooltip.OnClick();
    const auto& shown = std::any_cast<PopupChoiceItemParam&>(dialogs.parameter);
    EXPECT_EQ(shown.type, PopupChoiceItemParam::Type::Info);
    EXPECT_EQ(shown.giftPack->Items, (List<Text>{"ELIXIR", "REVIVE_POTION"}));
}

TEST_F(TooltipTest, TheBubbleStaysOnTheScreenAndItsArrowAtThePlace) {
    struct {
        float x, body, arrow;
    } cases[] = {{540, 0, 0}, {840, 190, 110}, {240, -190, -110}};
    for (const auto& c : cases) {
        bubble->SetPopupWidth(700);
        bubble->ShowPopup("text", *At({c.x, 900}), UITooltipPopup::ShowDirection::Upper);
        EXPECT_FLOAT_EQ(bubble->content->AnchoredPosition().x, c.body);
        EXPECT_FLOAT_EQ(bubble->topArrow->AnchoredPosition().x, c.arrow);
    }
    bubble->ShowTooltip("", "UI_TOOLTIP_GOLD", {0.5f, 0.05f}, UITooltipPopup::ShowDirection::Upper);
    Loop::Run(0.5);
    EXPECT_GT(bubble->content->WorldCorners()[0].y, 0) << "it stands above a low icon";
}

TEST_F(TooltipTest, UntilTheBubbleHasOpenedATapElsewhereMovesIt) {
    const auto show = [&](float x) {
        bubble->ShowPopup("text", *At({x, 900}), UITooltipPopup::ShowDirection::Upper);
    };
    const auto closesOnTap = [&] {
        return std::ranges::count(Canvas::TouchedAt({100, 100}), bubble->closeBtn) > 0;
    };
    show(540);
    Loop::Frame(0.05);
    EXPECT_FALSE(closesOnTap());
    show(840);
    Loop::Run(0.3);
    EXPECT_TRUE(bubble->content->Owner().IsActive());
    EXPECT_TRUE(closesOnTap());
}

TEST_F(TooltipTest, TheBubbleGoesWithItsPage) {
    const std::function<void()> ways[] = {
        [] { ActionBackUI::EventBack(); },
        [&] { dialogs.OnShowDialog(UIDialogName::PopupBag); },  // as when the server sends a gift
        [&] { dialogs.OnCloseDialog(UIDialogName::PopupBag); },
        [] { Messages::Send(MessageType::OnSceneLoaded, Text("scene_login")); },
    };
    for (const double moment : {0.02, 0.3})  // also while it opens
        for (const auto& leave : ways) {
            bubble->ShowPopup("text", *At({540, 900}), UITooltipPopup::ShowDirection::Upper);
            Loop::Run(moment);
            EXPECT_TRUE(bubble->closeBtn->IsActive()) << "or else a tap reaches the page below";
            leave();
            Loop::Run(0.3);
            EXPECT_FALSE(bubble->content->Owner().IsActive());
        }
}

TEST_F(TooltipTest, IconsAreThereOnlyWhenAskedFor) {
    const auto icon = std::make_shared<Picture>("dot", 1, 1, std::vector<Picture::Pixel>{~0u});
    using Direction = UITooltipPopup::ShowDirection;
    bubble->ShowPopup("", "two", {0.5f, 0.5f}, Direction::Upper, "Icons", {icon, icon}, {false, true});
    ASSERT_EQ(bubble->iconHolder->ChildCount(), 2);
    const auto isGrey = [&](int i) {
        return bubble->iconHolder->Child(i)->GetInChildren<Image>(true)->GetMaterial() != nullptr;
    };
    EXPECT_TRUE(bubble->iconHolder->IsActive());
    EXPECT_FALSE(isGrey(0));
    EXPECT_TRUE(isGrey(1));
    bubble->ShowPopup("", "none", {0.5f, 0.5f}, Direction::Lower);
    EXPECT_FALSE(bubble->iconHolder->IsActive());
}

TEST_F(TooltipTest, TheCardTellsWhatAnArtifactDoesAtItsStars) {
    auto aegis = std::make_shared<ItemInstance>();
    aegis->ItemId = "ZEUS_AEGIS";
    aegis->SetInt("star", 3);
    ArtifactComp& artifact = At({0, 0})->Add<ArtifactComp>();
    artifact.SetUpDataWithItemInstance(aegis);
    artifact.OnClickedShowToolTip();
    const ArtifactItemToolTip& card = *bubble->ArtifactToolTip->Get<ArtifactItemToolTip>();
    EXPECT_TRUE(card.Owner().IsShown());

    const auto lines = [](const Ref<SceneObject>& holder) {
        std::string all;
        for (int i = 0; i < holder->ChildCount(); ++i)
            if (holder->Child(i)->IsActive()) {
                const bool isActive = holder->Child(i)->ChildCount() == 0 ||
                                      holder->Child(i)->Get<ArtifactEffectDetailComp>()->ActiveTs->IsActive();
                all +=
                    (isActive ? "+" : "-") + std::string(holder->Child(i)->GetInChildren<Label>()->GetText());
            }
        return all;
    };
    const auto& stats =
        GameConfigManager::ConfigArtifact->GetArtifactByCatalogId("ZEUS_AEGIS")->artifactAttributes.Get("3");
    EXPECT_EQ(lines(card.ArtifactStastTrans), "+Health: " + std::to_string(stats.UI_HP) +
                                                  "+Defence: " + std::to_string(stats.UI_DEFENSE) + "+" +
                                                  Translate("UI_BONUS_DEFENSE_PERCENT") + ": 10%");
    EXPECT_EQ(lines(card.ArtifacEffect), "+" + Translate("UI_ZEUS_AEGIS_EFFECT_1") + "+" +
                                             Translate("UI_ZEUS_AEGIS_EFFECT_2") + "-" +
                                             Translate("UI_ZEUS_AEGIS_EFFECT_3") + " (unlocks at star 5)");
    bubble->HidePopup();
    EXPECT_FALSE(card.Owner().IsActive());
}

}  // namespace talvenor
