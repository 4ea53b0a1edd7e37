#include "AtTheScreen.h"
#include "battle/BattleSignals.h"
#include "battle/hud/MainGameUI.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "model/battle/PFBattleLogInfo.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor::backend {

/// Fights that the player, or the connection, does not let come to their end.
struct InterruptedFightTest : AtTheScreenTest {
    void SetUp() override {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    }
    MainGameUI& Hud() { return *MainGameUI::instance; }
    GameManager& Game() { return *GameManager::instance; }
    void Pause() {
        Tap(&Hud().btnPause->Owner());
        EXPECT_TRUE(Hud().pnlPaused->IsShown());
    }
    /// Fights again, and expects a victory as if nothing had happened before.
    void ExpectVictory() {
        Fight();
        const int steps = Game().Steps();
        Loop::Run(0.5);
        EXPECT_NEAR(Game().Steps() - steps, 30, 1);
        ASSERT_TRUE(Wait([&] { return Result(); }));
        EXPECT_EQ(Result()->txtResult->GetText(), Translate("UI_VICTORY"));
        EXPECT_EQ(Me().Statistic.Stage, 102);
    }
};

TEST_F(InterruptedFightTest, ACutDuringAPauseLeadsToAMenuThatWorks) {
    Fight();
    Pause();
    CutTheConnection();
    const Ref<UIBattleTab> before = Menu();
    Answer("UI_RESTART");
    ASSERT_TRUE(Wait([&] { return !before && IsWelcome() && Me().IsValidConnection(); }));
    ExpectVictory();
}

TEST_F(InterruptedFightTest, ABattleCanStartAfterLeavingDuringTheWalkIn) {
    Tap(&Menu()->btnStartBattle->Owner());
    Loop::Run(0.3);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return Game().IsPreparePhase(); }));
    Pause();
    Tap(&Hud().btnExit->Owner());
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Loop::Run(5);
    EXPECT_EQ(Game().gamePhase(), GamePhase::NONE);
    ExpectVictory();
}

TEST_F(InterruptedFightTest, ALateAnswerStillBeginsTheBattle) {
    Tap(&Menu()->btnStartBattle->Owner());
    Loop::Run(0.3);
    Tap(&TeamSetup()->btnFight->Owner());
    Loop::Run(11);  // in which the server doesn't run
    EXPECT_EQ(Question().contentMessage->GetText(), Translate("UI_TIMEOUT"));
    EXPECT_TRUE(UIManager::Instance().IsShowingLoading()) << "behind the question";
    ASSERT_TRUE(Wait([&] { return Game().IsBattlePhase(); }));
    EXPECT_FALSE(Question().isShown() || UIManager::Instance().IsShowingLoading());
}

TEST_F(InterruptedFightTest, ARetryLeadsBackToTheTeamSetUp) {
    Fight();
    Pause();
    Tap(&Hud().btnRetry->Owner());
    ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; }));
    EXPECT_FALSE(Hud().pnlPaused->IsShown() || Hud().mainHUD->IsShown());
    Loop::Run(0.5);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return Result(); }));
    EXPECT_TRUE(Result()->IsWon());
    EXPECT_EQ(Me().Statistic.Stage, 102);
}

TEST_F(InterruptedFightTest, ADefeatLeadsToWhatMakesTheTeamStronger) {
    using Tab = MainTabsController::Tab;
    Loop::Run(1.5);  // the menu takes no taps in its first second
    for (const auto& [button, tab] : {std::pair{"OnSummonClicked", Tab::Store},
                                      {"OnEnhanceGearClicked", Tab::Heroes},
                                      {"OnAdjustFormationClicked", Tab::Heroes}}) {
        if (MainTabsController::instance->currentTabIndex != Tab::Battle) {
            MainTabsController::instance->OnChangeTabClick(Tab::Battle);
            Loop::Run(0.5);
        }
        Fight();
        Game().Decide(BattleResult::LOSE);
        ASSERT_TRUE(Wait([&] { return Result() && Result()->state == DialogState::Shown; }));
        for (const Ref<Button>& advice : Result()->advices->GetAllInChildren<Button>())
            if (advice->Owner().name == button) advice->Click();
        EXPECT_TRUE(Wait([&] { return MainTabsController::instance->currentTabIndex == tab; })) << button;
        EXPECT_EQ(Game().gamePhase(), GamePhase::NONE);
        EXPECT_EQ(Me().Statistic.Stage, 101);
    }
}

TEST_F(InterruptedFightTest, AReplayThatIsLeftChangesNothing) {
    ExpectVictory();
    Tap(&Result()->btnReplay->Owner());
    MeetNewHeroes();
    ASSERT_TRUE(Wait([&] { return Game().isReplay && Game().IsBattlePhase(); }));
    Loop::Run(2);
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection(); }));
    Pause();
    Tap(&Hud().btnExit->Owner());
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_EQ(Me().Statistic.Stage, 102);
    EXPECT_EQ(Menu()->txtStage->GetText(), "Stage 1-2");
    Fight();
    EXPECT_FALSE(Game().isReplay);
}

TEST_F(InterruptedFightTest, DeletedMailsStayDeletedAfterAReconnect) {
    const auto mails = []() -> auto& { return PFDataManager::Instance().inboxes; };
    ASSERT_TRUE(Wait([&] { return !mails().empty(); }));
    Start();  // the next login brings the mails
    ASSERT_TRUE(Wait([&] { return IsWelcome() && !mails().empty(); }));
    mails().clear();
    Fight();
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection(); }));
    EXPECT_TRUE(mails().empty());
}

TEST_F(InterruptedFightTest, ARecordingOfOthersLeadsBackAfterACut) {
    Game().LastBattleLog = std::make_shared<PFBattleLogInfo>();
    Game().ReplayGame({.gameMode = GameMode::CAMPAIGN}, BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection(); }));
    ASSERT_TRUE(Result());
    Tap(&Result()->txtResult->Owner());
    EXPECT_TRUE(Wait([&] { return IsWelcome(); }));
}

}  // namespace talvenor::backend
