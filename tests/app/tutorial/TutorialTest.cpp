#include "app/tutorial/PopupGuide.h"
#include "app/tutorial/TutorialManager.h"
#include "app/tutorial/TutorialPlayerData.h"
#include "app/tutorial/TutorialStepController.h"
#include "battle/BattleSignals.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

/// A step that ends when the test says so.
struct TestStep : TutorialBaseBehaviour {
    static inline std::string begun;
    static inline std::vector<Ref<TestStep>> running;
    int number = 0;
    bool endsAtOnce = false;

    void OnInit() override {
        begun += std::to_string(number);
        running.push_back(this);
        if (endsAtOnce) Complete();
    }
    void End() { Complete(); }
};
DESCRIBE(TestStep, Extends<TutorialBaseBehaviour>(), MEMBERS(number, endsAtOnce));

class TutorialTest : public EngineTest {
protected:
    TestAccounts accounts;

    TutorialTest() {
        PlayFabClient::LogIn({.SessionTicket = "ticket"});
        SetPlayerMe(nullptr);  // without a player, this is the first stage
        TutorialPlayerData::Clear();
        TestStep::begun.clear();
        TestStep::running.clear();

        menu = SceneObject::Create("uiContent");
        menu->Add<Canvas>();
        for (const char* name : {"btnOther", "btnStartBattle"}) {
            const Ref<SceneObject> button = SceneObject::Create(name, menu);
            button->Add<Button>().onClick.Add([this, name] { clicked += name; });
            button->Get<Box>()->SetAnchoredPosition({0, name == std::string("btnOther") ? 300.0f : -700.0f});
        }
        const Ref<SceneObject> setup = SceneObject::Create("PopupSetupTeam");
        setup->Add<Canvas>();
        SceneObject::Create("btnFight", setup)->Add<Button>().onClick.Add([this] { clicked += "btnFight"; });
    }
    ~TutorialTest() override { TutorialPlayerData::Clear(); }

    static PopupGuide& Guide() { return *TutorialManager::Instance()->popupGuide; }
    static std::string Text() {
        return Guide().rectTransContent->IsShown() ? std::string(Guide().txtContent->GetText()) : "";
    }
    /// Reads this text, and those before it, because designers add some to the first steps.
    static std::string ReadUntil(const char* text) {
        for (int others = 0; others < 5 && !Text().empty() && Text() != Translate(text); ++others) {
            Guide().OnClickedDialog();
            Loop::Run(0.4);
        }
        return Text();
    }
    void Tap(const char* name, Vector2 beside = {0, 0}) {
        const Vector2 place = Vector2(Scenes::Find(name)->transform.Position()) + beside;
        Input::FeedTouch(0, Touch::Phase::Began, place);
        Loop::Run(0.05);
        Input::FeedTouch(0, Touch::Phase::Ended, place);
        Loop::Run(0.05);
    }
    static void Open() {
        TutorialManager::Open();
        Loop::Run(1);
    }

    Ref<SceneObject> menu;
    std::string clicked;
};

TEST_F(TutorialTest, LeadsThroughTheFirstStageAndGoesOnWhereItStopped) {
    Open();
    EXPECT_EQ(Text(), Translate("Tutorial/TUT_1001"));
    Tap("btnStartBattle");  // only leads to the next text
    EXPECT_EQ(Text(), Translate("Tutorial/TUT_1002"));
    Tap("btnStartBattle");
    EXPECT_EQ(Text(), Translate("Tutorial/TUT_1002")) << "a double tap answers one text";
    Loop::Run(0.4);
    Guide().OnClickedDialog();
    EXPECT_TRUE(Guide().imgDim->Owner().IsShown() && Guide().imgDim->Alpha() > 0)
        << "the screen flashes before the next text comes";
    EXPECT_EQ(accounts.documents.Get("Tutorial"), R"({"stepCompleted":1,"firstLose":0})");
    Loop::Run(0.4);
    EXPECT_EQ(ReadUntil("Tutorial/TUT_1003"), Translate("Tutorial/TUT_1003"));
    EXPECT_TRUE(Guide().handGuide->IsShown());
    Tap("btnOther");
    EXPECT_EQ(clicked, "") << "only the button that the text is about can be tapped";
    EXPECT_TRUE(UIManager::Instance().IsDisableEscape) << "nor does the back key lead away from it";
    Tap("btnStartBattle", {60, 0});
    EXPECT_EQ(std::exchange(clicked, ""), "btnStartBattle") << "the finger has just missed it";
    EXPECT_EQ(Text(), "");
    EXPECT_FALSE(UIManager::Instance().IsDisableEscape);
    EXPECT_EQ(TutorialPlayerData::GetStepId(), 2);

    // The game ends here. After the next start the player isn't greeted again, and can tap on anything.
    DestroyNow(&TutorialManager::Instance()->Owner());
    Open();
    EXPECT_EQ(Text(), "");
    Tap("btnOther");
    EXPECT_EQ(clicked, "btnOther");

    menu->SetActive(false);  // as while the team is set up
    Loop::Run(1);
    EXPECT_EQ(ReadUntil("Tutorial/TUT_1006"), Translate("Tutorial/TUT_1006"));
    Tap("btnFight");
    EXPECT_EQ(clicked, "btnOtherbtnFight");
    Scenes::Find("PopupSetupTeam")->SetActive(false);
    Loop::Run(2);
    EXPECT_EQ(Clock::TimeScale(), 0);
    EXPECT_EQ(Text(), Translate("Tutorial/TUT_1004"));
    EXPECT_TRUE(UIManager::Instance().IsDisableEscape) << "the pause would open below the text";
    Guide().OnClickedDialog();
    Loop::Run(0.4);
    Guide().OnClickedDialog();
    Loop::Run(0.1);
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(TutorialPlayerData::GetStepId(), 10);
}

TEST_F(TutorialTest, WaitsForNothingThatIsGone) {
    TutorialPlayerData::SaveStep(1, true);
    Open();
    EXPECT_EQ(ReadUntil("Tutorial/TUT_1003"), Translate("Tutorial/TUT_1003"));
    menu->SetActive(false);
    Loop::Run(0.1);
    EXPECT_EQ(Text(), "");
    EXPECT_FALSE(UIManager::Instance().IsDisableEscape);

    // A fight that is tried again is explained again, from the last step that was saved.
    Loop::Run(0.5);
    EXPECT_EQ(ReadUntil("Tutorial/TUT_1006"), Translate("Tutorial/TUT_1006"));
    Tap("btnFight");
    Loop::Run(3);
    Messages::Send(MessageType::OnRetryGame);
    Loop::Run(1);
    EXPECT_EQ(ReadUntil("Tutorial/TUT_1006"), Translate("Tutorial/TUT_1006"));
}

TEST_F(TutorialTest, AHintIsReadOnceItsFocusIsThere) {
    TutorialPlayerData::SaveStep(115, true);
    Open();
    TutorialManager::Instance()->LoadTutorialByStage(213);
    Loop::Run(1.5);
    EXPECT_EQ(Text(), "");
    const Ref<SceneObject> sign = SceneObject::Create("ownSynergy");
    for (const bool isSeen : {true, false, true}) {
        sign->SetActive(isSeen);
        Loop::Run(0.1);
        EXPECT_EQ(Text(), isSeen ? Translate("Tutorial/TUT_2401") : "");
        EXPECT_EQ(TutorialPlayerData::GetStepId(), 115);
    }
    Loop::Run(0.4);
    Guide().OnClickedDialog();
    EXPECT_EQ(TutorialPlayerData::GetStepId(), 116);
}

TEST_F(TutorialTest, TheStepOnDoubleSpeedWaitsForAFight) {
    TutorialPlayerData::SaveStep(70, true);
    Open();
    TutorialManager::Instance()->LoadTutorialByStage(111);
    menu->SetActive(false);
    Loop::Run(1.5);
    Scenes::Find("PopupSetupTeam")->SetActive(false);
    menu->SetActive(true);
    Loop::Run(1);
    EXPECT_EQ(Clock::TimeScale(), 1);
    SceneObject::Create("btnX2")->Add<Button>();
    Loop::Run(2);
    EXPECT_EQ(Text(), Translate("Tutorial/TUT_1701"));
    EXPECT_EQ(Clock::TimeScale(), 0);
    Guide().OnClickedDialog();
    Loop::Run(0.1);
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(TutorialTest, AStepGoesOnIfItsGiftWasTakenBefore) {
    SceneObject::Create("btnMail", menu)->Add<Button>();
    SceneObject::Create("buttons0", menu)->Add<Button>();
    TutorialPlayerData::SaveStep(43, true);  // saved before the tutorial has ended
    const auto me = std::make_shared<ClientDataPlayer>("me");
    SetPlayerMe(me);
    Open();
    for (const char* scrolls : {"", "GRAND_SCROLL"}) {
        me->Inventory.Set(std::make_shared<ItemInstance>(
            ItemInstance{.ItemInstanceId = "1", .ItemId = scrolls, .RemainingUses = 1}));
        TutorialManager::Instance()->LoadTutorialByStage(105);
        Loop::Run(1.5);
        EXPECT_EQ(Text(), *scrolls ? Translate("Tutorial/TUT_1402") : "") << "no mail is left";
    }
    Tap("buttons0");
    EXPECT_EQ(Text(), "");
    EXPECT_EQ(TutorialPlayerData::GetStepId(), 43) << "who stops before he has summoned is led there again";
}

TEST_F(TutorialTest, AHintWaitsForAPageThatOpensLateOrIsLeftAtOnce) {
    TutorialPlayerData::SaveStep(31, true);
    Open();
    TutorialManager::Instance()->LoadTutorialByStage(104);
    Loop::Run(1);
    const Ref<SceneObject> page = SceneObject::Create("page");
    page->Add<Canvas>();
    SceneObject::Create("OnClickCollect", page)->Add<Button>();
    for (const bool isOpen : {true, false, true}) {
        page->SetActive(isOpen);
        Loop::Run(0.1);
        EXPECT_EQ(Guide().handGuide->IsShown(), isOpen);
        EXPECT_EQ(TutorialPlayerData::GetStepId(), 31);
    }
}

TEST_F(TutorialTest, AStepStartsAgainIfItsPageIsClosed) {
    SceneObject::Create("btnMail", menu)->Add<Button>();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    me->Inventory.Set(std::make_shared<ItemInstance>(
        ItemInstance{.ItemInstanceId = "1", .ItemId = "GIFT", .ItemClass = "GiftBox"}));
    SetPlayerMe(me);
    Open();
    TutorialManager::Instance()->LoadTutorialByStage(105);
    Loop::Run(1);
    Tap("btnMail");
    Loop::Run(1);
    EXPECT_EQ(Text(), "");
    UIDialogManager::Instance().OnCloseDialog(UIDialogName::PopupMail);
    Loop::Run(1);
    EXPECT_EQ(Text(), Translate("Tutorial/TUT_1401"));
}

TEST_F(TutorialTest, AStepIsSkippedIfItsItemIsUsedUp) {
    SceneObject::Create("buttons0", menu)->Add<Button>();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    const auto scroll = std::make_shared<ItemInstance>(
        ItemInstance{.ItemInstanceId = "1", .ItemId = "GRAND_SCROLL", .RemainingUses = 1});
    me->Inventory.Set(scroll);
    SetPlayerMe(me);
    TutorialPlayerData::SaveStep(42, true);
    Open();
    TutorialManager::Instance()->LoadTutorialByStage(105);
    scroll->RemainingUses = 0;
    Loop::Run(1.5);
    EXPECT_EQ(Text(), "");
}

TEST_F(TutorialTest, TheNewHeroIsShownUntilHeFights) {
    TutorialPlayerData::SaveStep(11, true);
    Open();
    TutorialManager::Instance()->LoadTutorialByStage(102);
    const Ref<SceneObject> setup = Scenes::Find("PopupSetupTeam");
    SceneObject::Create("freeHero", setup)->Add<Button>();
    const auto setUpTeam = [&](bool isOpen) {
        menu->SetActive(!isOpen);
        setup->SetActive(isOpen);
    };
    for (const auto& [seconds, fights] : {std::pair{0.1, false}, {1.0, false}, {1.0, true}}) {
        setUpTeam(true);
        Loop::Run(1);
        EXPECT_EQ(Text(), Translate("Tutorial/TUT_1102"));
        Tap("freeHero");
        Loop::Run(seconds);
        EXPECT_EQ(TutorialPlayerData::GetStepId(), 11) << "if the game ends now, he is on the bench again";
        setUpTeam(false);
        menu->SetActive(!fights);
        UIDialogManager::Instance().OnCloseDialog(UIDialogName::PopupSetupTeam);
        Loop::Run(1);
        EXPECT_EQ(TutorialPlayerData::GetStepId(), fights ? 15 : 11);
    }
}

TEST_F(TutorialTest, LeavesAUsableScreenWhenItIsReplaced) {
    Open();
    TutorialManager& manager = *TutorialManager::Instance();
    manager.SetTimeScale(0.5f);
    manager.SetTimeScale(0);
    manager.SetDisableEscape(true);
    manager.SetTouchesBlocked(true);
    TutorialPlayerData::SaveStep(1000, true);
    manager.LoadTutorialByStage(5000);
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_FALSE(UIManager::Instance().IsDisableEscape);
    EXPECT_EQ(Text(), "");
    Loop::Run(0.2);  // the shade fades
    Tap("btnOther");
    EXPECT_EQ(clicked, "btnOther");
}

TEST_F(TutorialTest, StepsWaitForThoseBeforeThem) {
    TutorialPlayerData::SaveStep(20, true);
    Open();
    TestStep steps[6];
    TutorialStepController tutorial;
    tutorial.subTut = {true, {101, 101}};
    const TutorialWaitType waits[] = {
        {}, {}, {}, TutorialWaitType::WAIT_COMPLETED, {}, TutorialWaitType::WAIT_COMPLETED};
    for (int i = 0; i < 6; ++i) {
        steps[i].number = i;
        tutorial.listStep.push_back({.stepId = 20 + i, .behaviour = &steps[i], .waitType = waits[i]});
    }
    steps[4].endsAtOnce = true;
    ASSERT_TRUE(TutorialManager::Instance()->LoadSubTutorial(&tutorial));
    Loop::Run(0.1);
    EXPECT_EQ(TestStep::begun, "12") << "the first one was saved already";
    TestStep::running[0]->End();
    TestStep::running[0]->End();
    Loop::Run(0.1);
    EXPECT_EQ(TestStep::begun, "12") << "a step counts once";
    TestStep::running[1]->End();
    Loop::Run(0.1);
    EXPECT_EQ(TestStep::begun, "1234");
    TestStep::running[2]->End();
    Loop::Run(0.1);
    EXPECT_EQ(TestStep::begun, "12345");
    tutorial.subTut.rangeStageRequired = {102, 200};
    EXPECT_FALSE(TutorialManager::Instance()->LoadSubTutorial(&tutorial));
}

}  // namespace talvenor
