#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/GroupStage.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/ItemGrid.h"
#include "items/PopupConfirmReward.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestLineModel.h"
#include "modes/quests/UICompletedQuest.h"
#include "platform/PlatformUtils.h"
#include "spare/dialogs/PopupContinue.h"
#include "support/EngineTest.h"
#include "support/QuestId.h"
#include "ui/Dialogs.h"
#include "ui/UIManager.h"

namespace talvenor {

constexpr BattleResult kWon = BattleResult::WIN, kLost = BattleResult::LOSE;

struct ResultDialogTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");

    ResultDialogTest() {
        PlatformUtils::isHeadless = true;
        GameConfigManager::LoadAll();
        Scenes::Load("scene_battle");
        Loop::Run(0.05);
        Dialogs::Open();
        SetPlayerMe(me);
    }
    template <class Dialog, class Param>
    Dialog& Open(UIDialogName name, Param param) {
        UIManager::Instance().HideDialog(name);
        OpenDialog(name, std::move(param));
        return *UIManager::Instance().GetTopDialogShowing().As<Dialog>();
    }
    PopupResult& Show(PopupResult::Param param) {
        return Open<PopupResult>(UIDialogName::PopupResult, param);
    }
};

TEST_F(ResultDialogTest, OffersWhatComesNext) {
    const struct {
        int stage;
        PopupResult::Param shown;
        const char* offer;  // "": nothing
    } cases[] = {
        {205, {.result = kLost}, ""},
        {305, {.result = kLost}, "Try Again"},
        {305, {.result = kWon, .oldStage = 304, .currentStage = 305}, "Next Stage"},
        {305, {.result = kWon, .gameMode = GameMode::ARENA}, ""},
        {305, {.result = kWon, .gameMode = GameMode::TOWER}, "Next Floor"},
        {3104, {.result = kLost, .oldStage = 3104, .currentStage = 3104}, "Try Again"},
        {3104, {.result = kWon, .oldStage = 3104, .currentStage = 3104}, ""},  // the next team is to fight
    };
    for (const auto& [stage, shown, offer] : cases) {
        me->Statistic.Stage = stage;
        const PopupResult& dialog = Show(shown);
        std::string seen;
        for (const Ref<Button>& button : {dialog.btnProgress, dialog.btnTryAgain})
            if (button->Owner().IsActive()) seen += button->Owner().Get<Label>()->GetText();
        EXPECT_EQ(seen, offer) << stage;
    }
    me->Statistic.Stage = 305;
    for (const BattleResult result : {kWon, kLost}) {
        UIManager::Instance().HideDialog(UIDialogName::PopupResult);
        GameManager::instance->ReplayGame({.gameMode = GameMode::CAMPAIGN}, result);
        const PopupResult& replayed = Show({.result = result, .oldStage = 304, .currentStage = 305});
        EXPECT_FALSE(replayed.btnProgress->Owner().IsActive() || replayed.btnTryAgain->Owner().IsActive());
    }
}

TEST_F(ResultDialogTest, TellsWhatThePointsAreNow) {
    const auto log = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.opponentName = "Ann"});
    for (const BattleResult result : {kWon, kLost}) {
        const bool isWon = result == kWon;
        const int change = isWon ? 12 : -9;
        const auto battle = std::make_shared<FinishedBattle>();
        battle->log = log;
        const PopupResult& dialog = Show({.result = result,
                                          .gameMode = GameMode::ARENA,
                                          .battle = battle,
                                          .pointResult = {1000 + change, change, 900 - change, -change}});
        std::string points;
        for (int i = 0; i < 2; ++i)
            points += dialog.arenaInfo->Child(i)->FindChild("txtPoint")->Get<Label>()->GetText() + " ";
        EXPECT_EQ(points, isWon ? "1012 (<color=#6BFF73>+12</color>) 888 (<color=#FF696A>-12</color>) "
                                : "991 (<color=#FF696A>-9</color>) 909 (<color=#6BFF73>+9</color>) ");
    }
}

TEST_F(ResultDialogTest, AVictoryShowsItsRewardAndADefeatGivesAdvice) {
    me->Statistic.Stage = 305;
    const auto gifts = std::make_shared<GiftPack>();
    gifts->IncGold(70);
    for (const BattleResult result : {kWon, kLost}) {
        const bool isWon = result == kWon;
        const PopupResult& dialog = Show({.result = result, .giftPack = gifts, .oldStage = 304});
        EXPECT_EQ(dialog.txtResult->GetText(), Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"));
        EXPECT_EQ(dialog.txtStage->GetText(), "Stage 3-4");
        EXPECT_TRUE(dialog.txtStage->Owner().IsActive());
        for (const Ref<SceneObject>& part :
             {dialog.Light, dialog.Victory_Icon, Ref(&dialog.itemGrid->Owner())})
            EXPECT_EQ(part->IsActive(), isWon) << part->name;
        for (const Ref<SceneObject>& part : {dialog.Defeat_Icon, dialog.advices})
            EXPECT_EQ(part->IsActive(), !isWon) << part->name;
        EXPECT_EQ(dialog.itemGrid->giftPack()->GetPrimitiveInt("GO"), isWon ? 70 : 0);
        EXPECT_FALSE(dialog.btnReplay->Owner().IsActive()) << "nothing was recorded";
    }
}

TEST_F(ResultDialogTest, ADefeatTellsHowCloseItWas) {
    const struct {
        std::vector<FinishedBattle::Unit> units;
        const char* text;
    } cases[] = {
        {{{.isPlayer = true}, {.hpPercent = 0.5f}, {.hpPercent = 0}}, "The enemies had 25% health left."},
        {{{.isPlayer = true, .hpPercent = 0.1f}, {.hpPercent = 0.001f}},
         "Time ran out! The enemies had 1% health left."}};
    for (const auto& [units, text] : cases) {
        const auto battle = std::make_shared<FinishedBattle>();
        battle->units = units;
        const PopupResult& lost = Show({.result = kLost, .battle = battle});
        EXPECT_EQ(lost.txt_result_info->GetText(), text);
        EXPECT_TRUE(lost.txt_result_info->Owner().IsActive());
        EXPECT_FALSE(Show({.result = kWon, .battle = battle}).txt_result_info->Owner().IsActive());
    }
}

TEST_F(ResultDialogTest, NoButtonMovesWhenTheBestHeroTakesThePlaceOfTheSign) {
    List<std::shared_ptr<PFBattleLogInfo>> logs = kEmpty;
    for (const auto& [heroId, damage] : {std::pair{6, 100}, {9, 900}, {7, 300}}) {
        logs.push_back(std::make_shared<PFBattleLogInfo>());
        for (auto* side : {&logs.back()->playerStatistics, &logs.back()->opponentStatistics})
            side->push_back(std::make_shared<BattleStatisticsHeroData>(BattleStatisticsHeroData{
                .heroId = heroId, .dealDamage = side == &logs.back()->playerStatistics ? damage : 100}));
    }
    const PopupResult& dialog = Show({.result = kWon, .gameMode = GameMode::TOWER, .logs = logs});
    const auto place = [&] { return dialog.btnProgress->Owner().Get<Box>()->WorldCorners()[0].y; };
    Loop::Run(1);
    const float before = place();
    EXPECT_FALSE(dialog.pnlMVP->IsActive());
    EXPECT_FALSE(dialog.modelMVP->Model()->IsActive()) << "he comes when the sign leaves";
    Loop::Run(2);
    EXPECT_TRUE(dialog.pnlMVP->IsActive());
    EXPECT_EQ(dialog.modelMVP->heroId, 9) << "the best of all rounds";
    EXPECT_EQ(place(), before);

    const auto gifts = std::make_shared<GiftPack>();
    gifts->IncGold(70);
    Show({.result = kWon, .gameMode = GameMode::ARENA, .giftPack = gifts, .logs = logs});
    Loop::Run(4);
    EXPECT_FALSE(dialog.pnlMVP->IsActive()) << "nobody would see him behind the reward";
    UIManager::Instance().HideDialog(UIDialogName::PopupReward);
    Loop::Run(2);
    EXPECT_TRUE(dialog.pnlMVP->IsActive());

    Show({.result = kWon, .logs = logs, .oldStage = 3104, .currentStage = 3104});
    EXPECT_FALSE(dialog.modelMVP->Owner().IsActive()) << "other teams of this stage still have to fight";
}

TEST_F(ResultDialogTest, TheLastRoundOfAMatchIsSeenToEndAsItDid) {
    const auto battle = std::make_shared<FinishedBattle>();
    battle->log = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.isPlayerWin = false});
    const auto won = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.isPlayerWin = true});
    const List<std::shared_ptr<PFBattleLogInfo>> rounds = {won, won, battle->log};
    Show({.result = kWon, .gameMode = GameMode::TOURNAMENT, .battle = battle, .logs = rounds})
        .OnClickedReplay();
    Loop::Run(0.05);
    EXPECT_EQ(GameManager::instance->ReplayResult, kLost);
}

TEST_F(ResultDialogTest, ATapMeantForTheBattlefieldDoesNotCloseIt) {
    const PopupResult& dialog = Show({.result = kWon});
    const auto isOpenAfterATap = [&] {
        for (const Touch::Phase phase : {Touch::Phase::Began, Touch::Phase::Ended}) {
            Input::FeedTouch(0, phase, {20, 20});
            Loop::Run(0.05);
        }
        return dialog.state == DialogState::Shown;
    };
    EXPECT_TRUE(isOpenAfterATap());
    Loop::Run(0.7);
    EXPECT_FALSE(isOpenAfterATap());
}

TEST_F(ResultDialogTest, AStageForSeveralTeamsGoesOnAfterADefeat) {
    constexpr int kStage = 3104;
    me->Statistic.Stage = kStage;
    for (const BattleResult result : {kWon, kLost}) {
        auto battle = std::make_shared<FinishedBattle>();
        battle->setup.team = result == kWon ? 0 : 1;
        battle->log = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{
            .isPlayerWin = result == kWon, .playerStatistics = kEmpty, .opponentStatistics = kEmpty});
        GroupStage::Note(battle->setup.team, battle->log);
        Show({.result = result, .battle = battle, .oldStage = kStage, .currentStage = kStage})
            .OnClickBackGround();
        Loop::Run(0.1);
        EXPECT_TRUE(UIManager::Instance().GetTopDialogShowing().As<PopupSetupTeam>()) << ToString(result);
        EXPECT_EQ(GameManager::instance->setup.team, 1);
    }
    PopupResult& elsewhere = Show({.result = kLost, .gameMode = GameMode::TOWER});
    elsewhere.OnEnhanceGearClicked();
    EXPECT_NE(elsewhere.state, DialogState::Shown) << "the stage's victories are not at stake";
    GroupStage::Forget();
}

TEST_F(ResultDialogTest, TellsWhichQuestsHaveGoneOn) {
    int day = 1;
    const int battlesOfTheDay = QuestId("daily", "StartCampaign");
    const int stage620 = QuestId("progress", "CompleteStage", 620);
    const auto line = [&](int done, int id) {
        auto quests = std::make_shared<QuestLineModel>();
        if (id == battlesOfTheDay) quests->expiredAt = DateTime().AddDays(day);
        quests->quests.push_back(std::make_shared<Quest>(Quest::Make(id)));
        quests->quests[0]->SetDone(done);
        return quests;
    };
    me->Data.KeyActivity.daily = line(1, battlesOfTheDay);
    me->Data.KeyActivity.progress = line(519, stage620);
    UICompletedQuest::Remember(*me);
    const struct {
        int battles, stage;
        const char* text;
        bool isNewDay = false;
    } cases[] = {{2, 519, "(2/3)"},       {4, 519, "(3/3)"}, {5, 519, ""},      {1, 519, "(1/3)", true},
                 {1, 519, "(1/3)", true}, {1, 520, ""},      {1, 601, "(1/20)"}};
    for (const auto& [battles, stage, text, isNewDay] : cases) {
        day += isNewDay;
        me->Data.KeyActivity.daily = line(battles, battlesOfTheDay);
        me->Data.KeyActivity.progress = line(stage, stage620);
        const SceneObject& rows = *Show({.result = kWon}).questItems->questItems;
        const bool isTold = rows.IsActive();
        const std::string told(isTold ? rows.Child(0)->GetInChildren<Label>()->GetText() : Text());
        EXPECT_EQ(isTold, *text != 0);
        EXPECT_TRUE(told.ends_with(text)) << told;
        if (!isTold) continue;
        const bool isDone = told.ends_with("(3/3)");
        EXPECT_EQ(rows.Child(0)->GetInChildren<Label>()->GetColor(),
                  Theme::ColorOf(isDone ? "grown" : "text"));
    }
}

TEST_F(ResultDialogTest, ABossFightWithoutRewardSaysWhy) {
    auto battle = std::make_shared<FinishedBattle>();
    battle->units = {{.hpPercent = 0.99f}};
    const PopupResult& dialog = Show({.result = kLost, .gameMode = GameMode::WORLD_BOSS, .battle = battle});
    EXPECT_EQ(dialog.txt_result_info->GetText(), Translate("UI_BOSS_NO_REWARD"));
}

TEST_F(ResultDialogTest, ASecondTapLeavesNoSecondTime) {
    static int resets;
    Messages::Of(MessageType::OnResetGame).Add([](const auto&) { ++resets; });
    for (const GameMode mode : {GameMode::CAMPAIGN, GameMode::CASTLE_LORD}) {
        resets = 0;
        PopupResult& dialog = Show({.result = kWon, .gameMode = mode});
        dialog.OnClickBackGround();
        EXPECT_EQ(resets, mode == GameMode::CAMPAIGN) << "a new lord is shown first";
        for (int i = 0; i < 3; ++i) dialog.OnClickBackGround();
        dialog.OnSummonClicked();
        EXPECT_EQ(resets, 1);
    }
}

TEST_F(ResultDialogTest, TheRewardOfABossIsTakenOrTriedForAgain) {
    for (const bool hasReward : {true, false}) {
        std::string chosen;
        PopupConfirmReward::Param param{.labelNegative = "Again",
                                        .labelPositive = "Take",
                                        .OnNegative = [&] { chosen += "again "; },
                                        .OnPositive = [&] { chosen += "taken "; }};
        if (hasReward) param.giftPack.IncGem(5);
        auto& dialog = Open<PopupConfirmReward>(UIDialogName::PopupConfirmReward, param);
        EXPECT_EQ(dialog.txtHint->GetText(),
                  Translate(hasReward ? "UI_BOSS_TAKE_REWARD" : "UI_BOSS_NO_REWARD"));
        EXPECT_EQ(dialog.txtNegative->GetText() + dialog.txtPositive->GetText(), "AgainTake");
        for (int taps = 0; taps < 2; ++taps)
            hasReward ? dialog.OnPositiveClicked() : dialog.OnNegativeClicked();
        EXPECT_EQ(chosen, hasReward ? "taken " : "again ");
    }
}

TEST_F(ResultDialogTest, ContinueTellsOnceHowItWasLeft) {
    using Dialog = PopupContinue;
    std::vector<int> left;
    const auto open = [&](int gems) -> Dialog& {
        return Open<Dialog>(UIDialogName::PopupContinue,
                            Dialog::Param{.requireGems = gems,
                                          .btnType = Dialog::CANCEL,
                                          .callback = [&](int by) { left.push_back(by); }});
    };
    Dialog& dialog = open(0);
    EXPECT_EQ(dialog.txtRequireGems->GetText(), "Free");
    EXPECT_TRUE(dialog.btnCancel->Owner().IsActive());
    EXPECT_FALSE(dialog.btnConfirm->Owner().IsActive());
    dialog.OnConfirmClick();
    dialog.OnCancelClick();
    open(3).OnEscapePress();
    EXPECT_EQ(left, (std::vector<int>{Dialog::CONFIRM, Dialog::CLOSE}));
}

}  // namespace talvenor
