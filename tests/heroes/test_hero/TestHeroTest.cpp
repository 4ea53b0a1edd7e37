#include "app/menu/MainMenuUI.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/skills/SkillController.h"
#include "battle/units/BaseCharacter.h"
#include "data/Me.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/collection/PopupHeroSkin.h"
#include "heroes/test_hero/TestHeroHud.h"
#include "heroes/test_hero/TestHeroUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/Overlays.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {
namespace {

/// A player who looks at the page of one of his heroes.
struct TestHeroTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");

    TestHeroTest() {
        GameConfigManager::LoadAll();
        PlatformUtils::isHeadless = false;  // as battles of other tests have left it
        me->Statistic.Stage = 305;
        for (const char* hero : {"hero_Kha", "hero_Ares"}) {
            auto item = std::make_shared<ItemInstance>();
            item->ItemInstanceId = item->ItemId = hero;
            item->ItemClass = "Hero";
            me->Inventory.Set(item);
        }
        SetPlayerMe(me);
        Dialogs::Open();
        Overlays::Open();
        Scenes::Load("scene_menu");
        Loop::Run(1.1);
        MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Heroes);
        Loop::Run(0.5);
        for (const Ref<HeroTierComp>& tile : HeroesPage().GetAllInChildren<HeroTierComp>())
            if (tile->heroInstanceId() == "hero_Ares") tile->ShowHeroInfo();
        Loop::Run(0.3);
    }
    ~TestHeroTest() override { SetPlayerMe(nullptr); }

    static SceneObject& HeroesPage() {
        return *MainTabsController::instance->PageAt(MainTabsController::Tab::Heroes);
    }
    static Ref<PopupHeroInfo> Page() { return ShownDialog<PopupHeroInfo>(); }
    static GameManager& Fight() { return *GameManager::instance; }
    static TestHeroHud& Hud() { return *Scenes::Find<TestHeroHud>(); }
    static void Back() {
        for (bool down : {true, false}) {
            Input::FeedKey(Key::Escape, down);
            Loop::Run(0.05);
        }
    }
    static void ExpectTheMenuAsItWas() {
        EXPECT_EQ(Fight().gamePhase(), GamePhase::NONE);
        EXPECT_EQ(Fight().setup.gameMode, GameMode::CAMPAIGN);
        EXPECT_TRUE(Fight().heroesManager->listHeroOnBoard.empty());
        EXPECT_FALSE(TestHeroUnits::TestedHero());
        EXPECT_FALSE(Hud().content->IsShown());
        EXPECT_TRUE(MainMenuUI::Instance()->uiContent->IsShown());
        EXPECT_FALSE(Camera::Find("MainCamera")->IsEnabled()) << "the page of the heroes covers it";
        EXPECT_EQ(Clock::TimeScale(), 1);
        ASSERT_TRUE(Page());
        EXPECT_EQ(Page()->txt_name->GetText(), Text("Ares"));
    }
};

TEST_F(TestHeroTest, LeadsBackToTheHeroWheneverThePlayerLeaves) {
    for (const float seconds : {0.0f, 0.2f, 3.5f, 5.0f, 9.0f}) {
        SCOPED_TRACE(seconds);
        ASSERT_TRUE(Page());
        Page()->btn_test_hero->Click();
        EXPECT_FALSE(Page());
        EXPECT_FALSE(MainMenuUI::Instance()->uiContent->IsShown());
        Loop::Run(seconds);
        Hud().OnUltimateSkillClicked();
        Hud().OnUltimateSkillClicked();
        Hud().OnTestHeroPause();
        seconds == 5 ? Hud().OnClickedExit() : Back();
        Loop::Run(0.2);
        ExpectTheMenuAsItWas();
    }
}

TEST_F(TestHeroTest, BeginsAnewWithTheSignatureAndKeepsNothingForTheNextBattle) {
    me->Statistic.Stage = 105;  // double speed is still locked
    Page()->OnSkinSystemClicked();
    Page()->btn_test_skin->Click();
    Loop::Run(5);
    const Ref<BaseCharacter> before = TestHeroUnits::TestedHero();
    ASSERT_TRUE(before);
    EXPECT_EQ(before->levelSignature, -1);
    EXPECT_TRUE(Hud().signatureToggle->Owner().IsShown());
    for (const bool isOn : {true, false, true}) Hud().signatureToggle->SetOn(isOn);
    Loop::Run(5);
    EXPECT_FALSE(before);
    EXPECT_EQ(TestHeroUnits::TestedHero()->levelSignature, 30);
    EXPECT_TRUE(Fight().IsBattlePhase());
    Hud().OnClickedSpeedX2();
    EXPECT_TRUE(Fight().usingSpeedX2);
    Back();
    Loop::Run(0.2);
    ExpectTheMenuAsItWas();
    EXPECT_TRUE(Page()->pnl_skin->Owner().IsShown());
    UIDialogManager::Instance().HideAllActiveDialogs();

    UnitLoader::Add({.idx = 1, .id = 72, .level = 240, .tier = 5}, "Player");
    UnitLoader::Add({.idx = 1, .id = 20, .level = 1}, "Enemy");
    Fight().BeginPreparation();
    EXPECT_FALSE(Fight().usingSpeedX2);
    Loop::Run(30);
    EXPECT_EQ(Fight().gamePhase(), GamePhase::END);
    EXPECT_EQ(Fight().battleResult, BattleResult::WIN);
}

}  // namespace
}  // namespace talvenor
