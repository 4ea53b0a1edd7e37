#include "AtTheScreen.h"
#include "battle/GameManager.h"
#include "battle/hud/MainGameUI.h"
#include "battle/presentation/PopupBattleStatistics.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/UISetupHero.h"
#include "items/PopupReward.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/pvp/PvpRewards.h"
#include "model/pvp/PvpRules.h"
#include "model/rules/GameFormula.h"
#include "model/shop/BattlePass.h"
#include "net/accounts/GlobalTimer.h"
#include "pvp/PopupArena.h"
#include "pvp/PopupColosseum.h"
#include "pvp/PopupTournament.h"
#include "pvp/UIArenaPlayerComp.h"
#include "pvp/UIArenaReward.h"
#include "ui/UIDialogManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor::backend {

/// Plays from the colosseum to a fight, and checks the battle log.
struct ArenaScreenTest : AtTheScreenTest {
    StoredPlayer& MyRecord() { return *backend->Game().Players().Find(Me().PlayerId); }
    /// Creates an opponent with the player's heroes and progress, who is defended by a single hero.
    StoredPlayer& MakeOpponent(const char* name, int points) {
        StoredPlayer& other = backend->Game().Players().Create("test", name);
        const Text id = other.id;
        backend->Game().Change(other, [&] {
            other.displayName = name;
            other.items = MyRecord().items;
            other.sections = MyRecord().sections;
            other.Edit<CampaignFormation>(SyncEntityName::FORMATION, [](CampaignFormation& team) {
                team.l = {{0, Text(team.l.begin()->second)}};
            });
            other.statistics = MyRecord().statistics;
            other.statistics["ladderPoint"] = points;
            other.statistics["level"] = 40;
            other.statistics["avatar"] = 3;
            other.statistics["frame"] = 2;
            other.statistics["powerArena"] = 100;
        });
        return other;
    }
    /// Opens the arena, in which Ann and Borin can be fought.
    void Enter() {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        backend->Game().Change(MyRecord(), [&] {
            MyRecord().statistics["stage"] = 1505;
            MyRecord().statistics["renameCount"] = 1;
        });
        MakeOpponent("Ann", 1100);
        MakeOpponent("Borin", 900);
        ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 1505; }));

        Open<PopupColosseum>(UIDialogName::PopupColosseum).OnClickedArena();
        Loop::Run(0.3);
        auto& arena = dynamic_cast<PopupArena&>(*UIDialogManager::Instance().GetTopDialogShowing());
        ASSERT_TRUE(Wait([&] {
            return arena.content->ChildCount() >= 2 && arena.content->Child(1)->IsActive();
        })) << "the player enters, and is offered both";
    }
    UIArenaPlayerComp& Opponent(PopupArena& arena, int row) {
        return *arena.content->Child(row)->Get<UIArenaPlayerComp>();
    }
};

TEST_F(ArenaScreenTest, AnOpponentWhoseTeamComesTooLateIsNotFought) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    auto& arena = *Front<PopupArena>();
    Opponent(arena, 0).OnClickedFight();
    arena.CloseDialog();
    Loop::Run(0.3);
    EXPECT_FALSE(UIManager::Instance().IsShowingLoading());
    Wait([] { return true; });  // for the answers
    Loop::Run(0.5);
    EXPECT_FALSE(TeamSetup());
}

TEST_F(ArenaScreenTest, TwoQuickTapsSetUpOneFightWithWhomeverTheFirstMeant) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    auto& arena = *Front<PopupArena>();
    EXPECT_EQ(Me().Statistic.LadderPoint, 1000);
    EXPECT_EQ(Opponent(arena, 0).Shown().name, "Ann");
    // Somebody attacks while the player looks.
    backend->Game().Change(MyRecord(), [&] {
        MyRecord().statistics["ladderPoint"] = 985;
        MyRecord().Edit<ArenaLog>(SyncEntityName::ARENA_LOG, [](ArenaLog& log) {
            log.battleLog.push_back(std::make_shared<PFBattleLogInfo>());
        });
    });
    EXPECT_TRUE(Wait([&] { return arena.playerRankPref->txtLadderPoint->GetText() == "985"; }));
    Opponent(arena, 0).OnClickedFight();
    Opponent(arena, 1).OnClickedFight();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    Loop::Run(0.5);
    EXPECT_EQ(GameManager::instance->setup.opponentName, "Ann");
    EXPECT_EQ(GameManager::instance->setup.opponentId, Opponent(arena, 0).Shown().id);
    ASSERT_FALSE(GameManager::instance->setup.opponentHeroes.empty());
    EXPECT_TRUE(GameManager::instance->setup.opponentTree) << "his elder tree fights along";
    const auto expectHisCard = [](int level, int avatar, int frame) {
        EXPECT_EQ(level, 40);
        EXPECT_EQ(avatar, 3);
        EXPECT_EQ(frame, 2);
    };
    const BattleSetup& fight = GameManager::instance->setup;
    expectHisCard(fight.opponentLevel, fight.opponentAvatar, fight.opponentFrame);
    const PopupSetupTeam& setup = *TeamSetup();
    EXPECT_EQ(setup.txtStage->GetText(), "Ann");
    EXPECT_TRUE(setup.btnFight->Owner().IsActive() && setup.txtEnemyPowerRating->Owner().IsActive());
    EXPECT_FALSE(setup.btnSave->Owner().IsActive());
    const int enemies = std::stoi(std::string(setup.txtEnemyPowerRating->GetText()));
    EXPECT_GT(enemies, 0);
    EXPECT_GT(std::stoi(std::string(setup.txtPlayerPowerRating->GetText())), enemies) << "of a single hero";

    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->ChangeGamePhase(GamePhase::END, BattleResult::LOSE);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    const auto log = Me().Data.KeyBattleLog.arena->battleLog;
    ASSERT_EQ(log.Count(), 2);
    EXPECT_EQ(log[0]->opponentName, "Ann");
    expectHisCard(log[0]->opponentLevel, log[0]->avatar, log[0]->frame);
    EXPECT_LT(Me().Statistic.LadderPoint, 985);

    // The log shows both sides.
    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupArena>(); }));
    Loop::Run(0.5);
    UIManager::Instance().HideDialog(UIDialogName::PopupReward);
    Tap(&arena.ToggleBattleLog->Owner());
    Tap(&arena.battleLogComp->Child(0)->Get<UIArenaPlayerComp>()->btnShowBattleLog->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupBattleStatistics>(); }));
    const auto count = [](const SceneObject& team) {
        int heroes = 0;
        for (int i = 0; i < team.ChildCount(); ++i) heroes += team.Child(i)->IsActive();
        return heroes;
    };
    const auto& fought = *Front<PopupBattleStatistics>();
    EXPECT_EQ(fought.txtEnemyName->GetText(), "Ann");
    EXPECT_EQ(count(*fought.opp_content), 1);
    EXPECT_GT(count(*fought.player_content), 1);
}

TEST_F(ArenaScreenTest, ADefendingTeamReplacesTheOldOneAndNotTheAttackers) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    backend->Game().Change(MyRecord(), [&] {
        MyRecord().statistics["stage"] = 1505;
        MyRecord().statistics["renameCount"] = 1;
    });
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 1505; }));
    auto& arena = Open<PopupArena>(UIDialogName::PopupArena);
    ASSERT_TRUE(Wait([&] { return Me().Statistic.LadderPoint > 0; })) << "the player has entered";
    const auto teams = [&] { return MyRecord().Section<ArenaFormation>(SyncEntityName::ARENA_FORMATION); };
    const ArenaFormation before = teams();
    ASSERT_GT(before.defFormation.Count(), 1);
    arena.OnClickedFormation();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    Loop::Run(0.5);
    for (const SceneObject& part :
         {std::ref(TeamSetup()->btnFight->Owner()), std::ref(TeamSetup()->txtEnemyPowerRating->Owner())})
        EXPECT_FALSE(part.IsActive()) << part.name;
    Tap(TeamSetup()->uISetupHero->heroContent->Child(0));
    Loop::Run(0.1);
    Tap(&TeamSetup()->btnSave->Owner());
    ASSERT_TRUE(Wait([&] { return !TeamSetup(); }));
    EXPECT_EQ(teams().defFormation.Count(), before.defFormation.Count() - 1);
    EXPECT_EQ(teams().atkFormation.Count(), before.atkFormation.Count());
}

TEST_F(ArenaScreenTest, TheColosseumFollowsThePlace) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const auto stand = [&](int points) {
        backend->Game().Change(MyRecord(), [&] {
            MyRecord().statistics["stage"] = 1505;
            MyRecord().statistics["ladderPoint"] = points;
        });
        ASSERT_TRUE(Wait([&] { return Me().Statistic.LadderPoint == points; }));
    };
    stand(1000);
    MakeOpponent("Ann", 990);
    auto& colosseum = Open<PopupColosseum>(UIDialogName::PopupColosseum);
    EXPECT_TRUE(Wait([&] { return colosseum.txtRank->GetText() == "1"; }));
    stand(985);
    EXPECT_TRUE(Wait([&] { return colosseum.txtRank->GetText() == "2"; }));
}

TEST_F(ArenaScreenTest, AnOpenListOfRewardsFollowsThePlaceAndTheDay) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    backend->Game().Change(MyRecord(), [&] {
        MyRecord().statistics["stage"] = 1505;
        MyRecord().statistics["renameCount"] = 1;
    });
    MakeOpponent("Ann", 1015);
    for (const char* name : {"Borin", "Cid", "Dora", "Emil", "Fay", "Gus"}) MakeOpponent(name, 900);
    auto& arena = Open<PopupArena>(UIDialogName::PopupArena);
    arena.ToggleReward->SetOn(true);
    const UIArenaReward& rewards = *arena.rewardComp;
    EXPECT_TRUE(Wait([&] { return rewards.txtCurrentRank->GetText() == "2"; })) << "behind Ann";
    EXPECT_EQ(arena.playerRankPref->txtRank->GetText(), "2");
    const auto& second = *rewards.content->Child(1)->Get<ArenaRewardComp>();
    EXPECT_EQ(second.txtRank->GetText(), "2");
    EXPECT_EQ(second.txtDailyReward->GetText(), rewards.txtPlayerDailyReward->GetText());
    EXPECT_EQ(second.txtSeasonReward->GetText(), rewards.txtPlayerSeasonReward->GetText());
    EXPECT_TRUE(second.txtMedalDailyReward->Owner().IsShown()) << "a season of the pass is on";
    EXPECT_EQ(second.txtMedalDailyReward->GetText(), rewards.txtPlayerGloriusMedal->GetText());
    EXPECT_EQ(rewards.content->Child(3)->Get<ArenaRewardComp>()->txtRank->GetText(), "4 - 10");
    EXPECT_LT(std::stoi(std::string(second.txtDailyReward->GetText())),
              std::stoi(std::string(second.txtSeasonReward->GetText())));
    EXPECT_TRUE(Wait([&] { return Me().Statistic.PeakArenaRank == 2; }));
    backend->Game().Change(MyRecord(), [&] { MyRecord().statistics["ladderPoint"] = 1016; });
    EXPECT_TRUE(Wait([&] { return rewards.txtCurrentRank->GetText() == "1"; })) << "he was attacked in vain";
    EXPECT_TRUE(Wait([&] { return Me().Statistic.PeakArenaRank == 1; })) << "his profile tells the best one";

    rewards.txtTimeDailyReward->Say("over");
    GlobalTimer::OnChangedDay()();
    EXPECT_NE(rewards.txtTimeDailyReward->txtTime->GetText(), "over");
}

TEST_F(ArenaScreenTest, ARevengeIsTakenOnce) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const StoredPlayer& ann = MakeOpponent("Ann", 1000);
    backend->Game().Change(MyRecord(), [&] {
        MyRecord().statistics["stage"] = 1505;
        MyRecord().statistics["renameCount"] = 1;
        MyRecord().statistics["ladderPoint"] = 1000;
        MyRecord().Edit<ArenaLog>(SyncEntityName::ARENA_LOG, [&](ArenaLog& log) {
            log.battleLog.push_back(std::make_shared<PFBattleLogInfo>(
                PFBattleLogInfo{.battleId = 7, .opponentId = ann.id, .opponentName = "Ann"}));
        });
    });
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 1505; }));
    auto& arena = Open<PopupArena>(UIDialogName::PopupArena);
    arena.ToggleBattleLog->SetOn(true);
    const auto revenge = [&](int row) {
        return arena.battleLogComp->Child(row)->Get<UIArenaPlayerComp>()->btnRevenge;
    };
    revenge(0)->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    Loop::Run(0.5);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    for (const auto& button : {MainGameUI::instance->btnRetry, MainGameUI::instance->btnExit})
        EXPECT_FALSE(button->Owner().IsActive()) << "a fight for points can't be left";
    MainGameUI::instance->btnX2->Click();
    GameManager::instance->Decide(BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));

    const auto points = [&](int row) {
        for (const Ref<Label>& text : Result()->arenaInfo->Child(row)->GetAllInChildren<Label>())
            if (text->Owner().name == "txtPoint") return std::string(text->GetText());
        return std::string();
    };
    const auto expected = [](int now) {
        return std::to_string(now) + (now > 1000 ? " (<color=#6BFF73>+" : " (<color=#FF696A>") +
               std::to_string(now - 1000) + "</color>)";
    };
    EXPECT_EQ(points(0), expected(Me().Statistic.LadderPoint));
    EXPECT_EQ(points(1), expected(ann.Statistic("ladderPoint")));
    EXPECT_TRUE(Result()->btnReplay->Owner().IsShown());
    Result()->btn_stat->Click();
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupBattleStatistics>());
    EXPECT_EQ(Front<PopupBattleStatistics>()->txtPlayerResult->GetText(), Translate("UI_VICTORY"));
    EXPECT_EQ(Front<PopupBattleStatistics>()->txtEnemyName->GetText(), "Ann");
    UIManager::Instance().HideDialog(UIDialogName::PopupBattleStatistics);
    ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); })) << "a victory brings something";
    EXPECT_EQ(Front<PopupReward>()->txt_glorius_medal_remain->GetText(),
              Translate("UI_GLORIUS_MEDAL_REMAIN", GloriusPassLimit::kMatchesADay - 1));
    UIManager::Instance().HideDialog(UIDialogName::PopupReward);
    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupArena>(); }));
    Loop::Run(0.5);
    EXPECT_TRUE(arena.ToggleBattleLog->IsOn()) << "where the player has left the page";
    for (int row = 0; row < 2; ++row) EXPECT_FALSE(revenge(row)->Owner().IsActive()) << row;

    Start();
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_TRUE(GameManager::instance->usingSpeedX2) << "as the player likes it";
}

TEST_F(ArenaScreenTest, TicketsAndCoinsAreWhatTheScreensSay) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    backend->Game().Change(MyRecord(), [&] {
        MyRecord().statistics["stage"] = 2001;
        MyRecord().statistics["renameCount"] = 1;
        MyRecord().currencies["GE"] = 5000;
        MyRecord().Edit<ArenaReward>([](ArenaReward& today) {
            today.lastTimeUsedArenaTicket = UtcTime::Now();
            today.freeArenaTicketUsed = GameFormula::FreeDailyArenaTicket;
        });
        MyRecord().Edit<ArenaLog>(SyncEntityName::ARENA_LOG, [](ArenaLog& log) {
            log.battleLog = {std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.opponentName = "Ann"})};
        });
    });
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 2001; }));
    const auto takeReward = [&] {
        ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
        UIManager::Instance().HideDialog(UIDialogName::PopupReward);
        Loop::Run(0.3);
    };
    auto& arena = Open<PopupArena>(UIDialogName::PopupArena);
    arena.ToggleBattleLog->SetOn(true);
    const auto isRevengeGrey = [&] {
        const auto& row = *arena.battleLogComp->Child(0)->Get<UIArenaPlayerComp>();
        return row.btnRevenge->Owner().Get<Image>()->GetMaterial() != nullptr;
    };
    EXPECT_TRUE(isRevengeGrey());
    int gems = Me().Currency.Gem;
    arena.OnClickedOpenBuyTicket();
    for (int taps = 0; taps < 2; ++taps) arena.OnClickedMore();
    EXPECT_EQ(arena.txtQuantityToBuy->GetText(), "3");
    int price = PriceOn(arena.btnPurchaseTicket);
    for (int taps = 0; taps < 2; ++taps) arena.btnPurchaseTicket->Click();
    takeReward();
    EXPECT_EQ(Me().Currency.Gem, gems - price);
    EXPECT_EQ(Me().Inventory.CountOf("ARENA_TICKET"), 3);
    EXPECT_FALSE(isRevengeGrey());
    EXPECT_FALSE(arena.pnlBuyTicket->IsActive());
    arena.CloseDialog();

    auto& tournament = Open<PopupTournament>(UIDialogName::PopupTournament);
    ASSERT_TRUE(Wait([&] { return Me().Statistic.TournamentPoint > 0; }));
    for (int bought = 0; bought < 3; ++bought) {
        gems = Me().Currency.Gem;
        tournament.OnClickedOpenBuyTicket();
        price = PriceOn(tournament.btnPurchaseTicket);
        tournament.btnPurchaseTicket->Click();
        takeReward();
        EXPECT_EQ(Me().Currency.Gem, gems - price) << bought;
        EXPECT_FALSE(tournament.pnlBuyTicket->IsActive());
    }
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(5 * 3600));
    Loop::Run(61);
    const int coins = Me().Currency.GladiatorCoin;
    const int shown = std::stoi(std::string(tournament.txtCumGladiatorCoin->GetText()));
    EXPECT_GT(shown, 1000);
    EXPECT_TRUE(tournament.notiGladiatorCoin->IsActive());
    tournament.btnClaimGladiatorCoin->Click();
    takeReward();
    EXPECT_NEAR(Me().Currency.GladiatorCoin, coins + shown, 5);
    EXPECT_EQ(tournament.txtCumGladiatorCoin->GetText(), "0/10000");
    EXPECT_FALSE(tournament.notiGladiatorCoin->IsActive() ||
                 tournament.btnClaimGladiatorCoin->IsInteractable());
    tournament.CloseDialog();
    Loop::Run(0.5);

    backend->Game().Change(MyRecord(),
                           [&] { MyRecord().statistics["tournamentPoint"] = TournamentRules::kHighest; });
    ASSERT_TRUE(Wait([&] { return Me().Statistic.TournamentPoint == TournamentRules::kHighest; }));
    Open<PopupTournament>(UIDialogName::PopupTournament);
    EXPECT_EQ(EmptyNoteOn(tournament), Translate("UI_TOURNAMENT_IS_FIRST"));
}

}  // namespace talvenor::backend
