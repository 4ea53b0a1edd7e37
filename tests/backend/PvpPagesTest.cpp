#include <fmt/core.h>

#include "GrandTournamentSeason.h"
#include "PagesTest.h"
#include "battle/GameManager.h"
#include "battle/flow/TeamBattles.h"
#include "battle/presentation/BattleStatInfoComp.h"
#include "battle/presentation/PopupBattleStatistics.h"
#include "battle/presentation/UITournamentRecordComp.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/draw/Picture.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/SetupTeamTab.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "heroes/team_setup/UISetupHero.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/AccountMessages.h"
#include "model/pvp/PvpRewards.h"
#include "model/pvp/PvpRules.h"
#include "pvp/PopupArena.h"
#include "pvp/PopupColosseum.h"
#include "pvp/PopupGTBattleLog.h"
#include "pvp/PopupGrandTournament.h"
#include "pvp/PopupLeaderboard.h"
#include "pvp/PopupTournament.h"
#include "pvp/PvpSignals.h"
#include "pvp/UIArenaPlayerComp.h"
#include "pvp/UIGrandTournamentGroupStage.h"
#include "pvp/UIGrandTournamentMatchComp.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "pvp/UIGrandTournamentWagerRecord.h"
#include "pvp/UIProgressionComp.h"
#include "pvp/UITournamentBattleRecord.h"
#include "pvp/UITournamentFormation.h"
#include "pvp/UITournamentPlayerComp.h"
#include "social/League.h"
#include "social/UILeaderboardComp.h"
#include "social/UIPlayerInfoComp.h"
#include "ui/ActionBackUI.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {
namespace {

/// Tournaments and boards, among players with the heroes and the progress of the player at the screen.
struct PvpPagesTest : PagesTest {
    Text MakeOther(const std::string& name, StatisticName statistic, int value) {
        StoredPlayer& other = backend->Game().Players().Create("test", name);
        backend->Game().Change(other, [&] {
            other.displayName = name;
            other.items = Mine().items;
            other.sections = Mine().sections;
            other.statistics = Mine().statistics;
            other.statistics[statistic] = value;
        });
        return other.id;
    }
    /// Enters the tournament, with a hero or more for each of the three teams.
    PopupTournament& EnterTournament() {
        Change([](StoredPlayer& player) {
            player.statistics["stage"] = 2001;
            for (const char* hero : {"hero_Ares", "hero_Odin", "hero_Fellow"}) player.AddItem(hero);
        });
        auto& page = Open<PopupTournament>(UIDialogName::PopupTournament);
        EXPECT_TRUE(Wait([&] { return Me().Statistic.TournamentPoint == TournamentRules::kLowest; }));
        MeetNewHeroes();
        return page;
    }
};

TEST_F(PvpPagesTest, ImpatientTapsOnNextTeamStartNoMatch) {
    PopupTournament& page = EnterTournament();
    MakeOther("Ann", "tournamentPoint", TournamentRules::kLowest + 1);
    ASSERT_TRUE(Wait([&] { return NamesOn<UITournamentPlayerComp>(page.content) == "Ann "; }));
    page.content->Child(0)->Get<UITournamentPlayerComp>()->btnFight->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    for (const double gap : kGaps) {
        TeamSetup()->OnClickedChooseTeam(1);
        Play(1.5);
        TapThrice(MiddleOf(&TeamSetup()->btnNextTeam->Owner()), gap);
        Play(1);
        ASSERT_TRUE(TeamSetup() && !TeamSetup()->IsWaiting()) << gap;
        EXPECT_TRUE(IsShown(TeamSetup()->btnFight));
    }
}

TEST_F(PvpPagesTest, AWonMatchOfTheTournamentSwapsThePlaces) {
    constexpr int kOwn = TournamentRules::kLowest;
    PopupTournament& page = EnterTournament();
    const Text ann = MakeOther("Ann", "tournamentPoint", kOwn + 2);
    MakeOther("Borin", "tournamentPoint", kOwn + 1);
    MakeOther("Cid", "tournamentPoint", kOwn + 3);
    MakeOther("Dora", "tournamentPoint", kOwn + 4);
    ASSERT_TRUE(Wait([&] { return NamesOn<UITournamentPlayerComp>(page.content) == "Cid Ann Borin "; }))
        << NamesOn<UITournamentPlayerComp>(page.content);
    auto& row = *page.content->Child(1)->Get<UITournamentPlayerComp>();
    EXPECT_EQ(row.txtGladiatorCoin->GetText(), "+" + std::to_string(kOwn + 2) + "/h");
    EXPECT_EQ(row.txtLeague->GetText(), League::Of(kOwn + 2)->name);
    EXPECT_EQ(Caption(row.btnFight), "Free");
    row.btnFight->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(GameManager::instance->setup.opponentId, ann);
    Loop::Run(0.5);
    EXPECT_EQ(TeamSetup()->txtStage->GetText(), "Ann");
    for (int team = 1; team < TournamentRules::kTeams; ++team) {
        EXPECT_FALSE(IsShown(TeamSetup()->btnFight)) << "before all teams were seen";
        Tap(&TeamSetup()->btnNextTeam->Owner());
        EXPECT_EQ(GameManager::instance->setup.team, team);
        Loop::Run(0.1);
        for (const auto& tile : RowsOf<HeroTierComp>(TeamSetup()->uISetupHero->heroContent)) {
            bool isElsewhere = false;
            for (const auto& [number, heroes] : GameManager::instance->setup.teams)
                for (const auto& [slot, hero] : heroes)
                    isElsewhere |= number != team && hero.instanceId == tile->heroInstanceId();
            EXPECT_EQ(tile->Blocked(), isElsewhere) << tile->config->name;
        }
        const auto tabs = RowsOf<SetupTeamTab>(TeamSetup()->pnlTeams);
        for (int tab = 0; tab < TournamentRules::kTeams; ++tab)
            EXPECT_EQ(tabs.at(tab)->Mark->IsActive(), tab == team);
    }
    EXPECT_FALSE(IsShown(TeamSetup()->btnNextTeam) || IsShown(TeamSetup()->btnSave));
    Loop::Run(1);  // the second half of a double tap would be ignored
    Tap(&TeamSetup()->btnFight->Owner());
    for (int round = 0; round < TournamentRules::kTeams; ++round) {
        ASSERT_TRUE(Wait([&] {
            return GameManager::instance->IsBattlePhase() &&
                   GameManager::instance->teamBattles->battleTeam == round;
        })) << round;
        GameManager::instance->Decide(BattleResult::WIN);
    }
    ASSERT_TRUE(Wait([&] { return Result() && Result()->state == DialogState::Shown; }));
    EXPECT_TRUE(Result()->IsWon());
    EXPECT_EQ(Me().Statistic.TournamentPoint, kOwn + 2);
    EXPECT_EQ(backend->Game().Players().Find(ann)->Statistic("tournamentPoint"), kOwn);
    EXPECT_EQ(Result()->txt_result_info->GetText(), "3:0");
    EXPECT_EQ(Result()->txt_gladiCoin_gain->GetText(), "+2/h");
    const auto rounds = RowsOf<UITournamentRecordComp>(Result()->pnlRecords);
    ASSERT_EQ(rounds.size(), 3u);
    rounds[2]->btnRecord->Click();
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupBattleStatistics>());
    const auto& best = *Front<PopupBattleStatistics>()->player_content->GetInChildren<BattleStatInfoComp>();
    EXPECT_TRUE(std::ranges::any_of(GameManager::instance->setup.teams.Get(2), [&](const auto& hero) {
        return hero.second.id == best.heroTierComp->heroId;
    })) << "the statistics of the last round are those of the last team";
    UIManager::Instance().HideDialog(UIDialogName::PopupBattleStatistics);
    Loop::Run(0.3);
    const std::string points = Seen(*Result()->arenaInfo);
    const std::string own = fmt::format("{} (<color=#6BFF73>+2</color>)", kOwn + 2),
                      others = fmt::format("{} (<color=#FF696A>-2</color>)", kOwn);
    EXPECT_LT(points.find(own), points.find(others)) << points;
    EXPECT_NE(points.find(others), points.npos) << points;
    EXPECT_LT(points.find(League::Of(kOwn + 2)->name), points.find(League::Of(kOwn)->name)) << points;

    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupTournament>(); }));
    EXPECT_EQ(page.txtGladiatorCoinPerHour->GetText(), std::to_string(kOwn + 2) + "/h");
    EXPECT_EQ(page.txtLeague->GetText(), League::Of(kOwn + 2)->name);
    EXPECT_TRUE(Wait([&] {
        return NamesOn<UITournamentPlayerComp>(page.content).find("Borin") == std::string::npos;
    })) << "he is behind now";
    page.ToggleBattleLog->SetOn(true);
    EXPECT_FALSE(page.content->IsShown());
    ASSERT_EQ(NamesOn<UITournamentPlayerComp>(page.battleLogComp), "Ann ");
    auto& log = *page.battleLogComp->Child(0)->Get<UITournamentPlayerComp>();
    EXPECT_TRUE(log.txtTime->GetText().starts_with(Translate("UI_VICTORY"))) << log.txtTime->GetText();
    EXPECT_FALSE(log.btnFight->Owner().IsActive());
    log.btnBattleRecord->Click();
    ASSERT_TRUE(page.battleRecord->Owner().IsShown());
    EXPECT_EQ(page.battleRecord->txt_result->GetText(), "3:0");
    ActionBackUI::EventBack();
    EXPECT_FALSE(page.battleRecord->Owner().IsShown());

    // Another player takes the place while the page is open.
    Change([](StoredPlayer& player) {
        player.statistics["tournamentPoint"] = kOwn + 1;
        player.Edit<TournamentLog>(SyncEntityName::TOURNAMENT_LOG, [](TournamentLog& matches) {
            matches.teamBattleLog.push_back(MatchLog(matches.teamBattleLog[0]));
        });
    });
    EXPECT_TRUE(
        Wait([&] { return page.txtGladiatorCoinPerHour->GetText() == std::to_string(kOwn + 1) + "/h"; }));
    EXPECT_EQ(NamesOn<UITournamentPlayerComp>(page.battleLogComp), "Ann Ann ");
}

TEST_F(PvpPagesTest, TheLogOfTheTournamentTellsHowEachMatchWent) {
    Change([](StoredPlayer& player) {
        player.Edit<TournamentLog>(SyncEntityName::TOURNAMENT_LOG, [](TournamentLog& log) {
            for (const auto& [name, won] : {std::pair{"Ann", 1}, {"Borin", 2}}) {
                MatchLog match = kEmpty;
                for (int round = 0; round < TournamentRules::kTeams; ++round) {
                    const auto hero = [](int id) {
                        return std::make_shared<BattleStatisticsHeroData>(
                            BattleStatisticsHeroData{.heroId = id, .level = 5, .dealDamage = 10});
                    };
                    match[round] = std::make_shared<PFBattleLogInfo>(
                        PFBattleLogInfo{.opponentId = name,
                                        .opponentName = name,
                                        .isPlayerWin = round < won,
                                        .time = UtcTime::CurrentSeconds() - 7200,
                                        .playerStatistics = {hero(1 + round)},
                                        .opponentStatistics = {hero(10)},
                                        .playerPoint = 250,
                                        .opponentPoint = 251});
                }
                log.teamBattleLog.push_back(match);
            }
        });
    });
    PopupTournament& page = EnterTournament();
    page.ToggleBattleLog->SetOn(true);
    ASSERT_EQ(NamesOn<UITournamentPlayerComp>(page.battleLogComp), "Ann Borin ");
    for (const bool isWon : {false, true}) {
        const auto& row = *page.battleLogComp->Child(isWon)->Get<UITournamentPlayerComp>();
        EXPECT_TRUE(row.txtTime->GetText().starts_with(Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT")));
        EXPECT_EQ(row.txtTime->GetColor(), GameUtils::GetTextColorByPosibility(isWon));
        EXPECT_FALSE(IsShown(row.btnFight));
        row.btnBattleRecord->Click();
        const UITournamentBattleRecord& match = *page.battleRecord;
        EXPECT_EQ(match.txt_result->GetText(), isWon ? "2:1" : "1:2");
        EXPECT_EQ(match.opp->TextDisplayName->GetText(), isWon ? "Borin" : "Ann");
        EXPECT_EQ(match.me->txt_league->GetText(), League::Of(250)->name);
        EXPECT_EQ(match.opp->txt_league->GetText(), League::Of(251)->name);
        const auto rounds = RowsOf<UITournamentRecordComp>(match.pnl_records);
        ASSERT_EQ(rounds.size(), 3u);
        for (int round = 0; round < 3; ++round) {
            const bool isRoundWon = round < 1 + isWon;
            EXPECT_EQ(rounds[round]->txt_round->GetText(), "Round " + std::to_string(round + 1));
            EXPECT_TRUE(rounds[round]->txt_player_name->GetText().ends_with(isRoundWon ? ": Won" : ": Lost"));
            EXPECT_TRUE(rounds[round]->txt_enemy_name->GetText().ends_with(isRoundWon ? ": Lost" : ": Won"));
            const auto isGrey = [](const Ref<SceneObject>& team) {
                return team->GetInChildren<HeroTierComp>()->imgAvatar->GetMaterial() != nullptr;
            };
            EXPECT_EQ(isGrey(rounds[round]->pnl_playerFormation), !isRoundWon) << "the beaten team";
            EXPECT_EQ(isGrey(rounds[round]->pnl_oppFormation), isRoundWon);
        }
        rounds[2]->btnRecord->Click();
        ASSERT_TRUE(Wait([&] { return Front<PopupBattleStatistics>(); }));
        EXPECT_EQ(Front<PopupBattleStatistics>()->txtPlayerResult->GetText(), Translate("UI_DEFEAT"));
        EXPECT_EQ(Front<PopupBattleStatistics>()
                      ->player_content->GetInChildren<BattleStatInfoComp>()
                      ->heroTierComp->heroId,
                  3);
        UIManager::Instance().HideDialog(UIDialogName::PopupBattleStatistics);
        Loop::Run(0.3);
        ActionBackUI::EventBack();
    }
}

TEST_F(PvpPagesTest, TheColosseumTellsHowFarThePlayerIs) {
    auto& page = Open<PopupColosseum>(UIDialogName::PopupColosseum);
    const auto texts = [&] {
        std::string all;
        for (const auto& text :
             {page.txtRank, page.txtFormationPower, page.txtLeague, page.txtTournamentPower})
            all += std::string(text->GetText()) + "|";
        return all;
    };
    EXPECT_EQ(texts(), "N/A|N/A|N/A|N/A|") << "nothing is open yet";
    EXPECT_EQ(page.txtGladiatorCoin->GetText(), "N/A");
    EXPECT_FALSE(page.txtGTSeasonStatus->Owner().IsActive());
    page.CloseDialog();
    Loop::Run(0.5);
    for (const int coins : {4900, 5100}) {
        Change([&](StoredPlayer& player) {
            player.statistics["stage"] = 2001;
            player.statistics["powerArena"] = 1234;
            player.statistics["powerTournament"] = 4321;
            player.statistics["ladderPoint"] = 1000;
            player.statistics["tournamentPoint"] = 250;
            player.Edit<TournamentReward>([&](TournamentReward& chest) {
                chest.cumulativeGladiatorCoin = coins;
                chest.lastTimeCumulativeGladiatorCoin = UtcTime::Now();
            });
        });
        Open<PopupColosseum>(UIDialogName::PopupColosseum);
        EXPECT_TRUE(Wait([&] { return texts() == "1|1234|" + League::Of(250)->name + "|4321|"; })) << texts();
        EXPECT_NEAR(std::stoi(std::string(page.txtGladiatorCoin->GetText())), coins, 50) << "more are coming";
        EXPECT_EQ(page.tournamentNotiComp->IsActive(), coins > 5000) << "half full";
        EXPECT_FALSE(page.arenaNotiComp->IsActive());
        page.CloseDialog();
        Loop::Run(0.5);
    }
}

TEST_F(PvpPagesTest, TheLogOfTheArenaTellsWhatWasWonAndLost) {
    const struct {
        const char* name;
        bool isWon;
        int change, revenge;
        const char* points;
        bool canRevenge;
    } battles[] = {{"Ann", false, -12, 0, "-12", true},
                   {"Borin", false, -9, 1, "-9", false},
                   {"Cid", false, 0, 1, "+0", false},
                   {"Dora", true, 15, 0, "+15", false}};
    Change([&](StoredPlayer& player) {
        player.statistics["stage"] = 1505;
        player.statistics["renameCount"] = 1;
        player.statistics["ladderPoint"] = 1000;
        player.Edit<ArenaLog>(SyncEntityName::ARENA_LOG, [&](ArenaLog& log) {
            for (const auto& one : battles)
                log.battleLog.push_back(std::make_shared<PFBattleLogInfo>(
                    PFBattleLogInfo{.opponentId = one.name,
                                    .opponentName = one.name,
                                    .isPlayerWin = one.isWon,
                                    .pointChanged = one.change,
                                    .time = UtcTime::CurrentSeconds() - 3600 * (1 + log.battleLog.Count()),
                                    .revenge = one.revenge}));
        });
    });
    auto& page = Open<PopupArena>(UIDialogName::PopupArena);
    EXPECT_TRUE(page.notiBattleLogGO->IsActive()) << "there were defeats";
    page.ToggleBattleLog->SetOn(true);
    ASSERT_EQ(NamesOn<UIArenaPlayerComp>(page.battleLogComp), "Ann Borin Cid Dora ");
    for (int i = 0; const auto& one : battles) {
        const auto& row = *page.battleLogComp->Child(i++)->Get<UIArenaPlayerComp>();
        EXPECT_EQ(row.txtLadderPoint->GetText(), one.points);
        EXPECT_EQ(row.txtLadderPoint->GetColor(), GameUtils::GetTextColorByPosibility(one.change >= 0));
        EXPECT_TRUE(row.txtTime->GetText().starts_with(Translate(one.isWon ? "UI_VICTORY" : "UI_DEFEAT")))
            << row.txtTime->GetText();
        EXPECT_EQ(IsShown(row.btnRevenge), one.canRevenge) << one.name;
        EXPECT_TRUE(IsShown(row.btnShowBattleLog));
        EXPECT_FALSE(IsShown(row.btnFight));
    }
    EXPECT_FALSE(page.notiBattleLogGO->IsActive());
    ErrorOf(HelloRequest{});
    page.CloseDialog();
    Loop::Run(0.5);
    Open<PopupArena>(UIDialogName::PopupArena);
    EXPECT_FALSE(page.notiBattleLogGO->IsActive()) << "read already";
}

TEST_F(PvpPagesTest, AFightInTheArenaIsFreeOrCostsATicket) {
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 1505;
        player.statistics["renameCount"] = 1;
        player.statistics["ladderPoint"] = 1000;
        player.statistics["powerArena"] = 100;
    });
    MakeOther("Ann", "ladderPoint", 1010);
    const auto fight = [&] {
        const auto& page = Open<PopupArena>(UIDialogName::PopupArena);
        EXPECT_TRUE(Wait([&] { return NamesOn<UIArenaPlayerComp>(page.content).starts_with("Ann "); }));
        const auto& row = *page.content->Child(0)->Get<UIArenaPlayerComp>();
        EXPECT_EQ(row.txtLadderPoint->GetText(), "1010");
        return row.btnFight;
    };
    EXPECT_EQ(Caption(fight()), "Free");
    auto& arena = *Front<PopupArena>();
    arena.ToggleBattleLog->SetOn(true);
    EXPECT_EQ(EmptyNoteOn(arena), Translate("UI_NO_ARENA_BATTLES"));
    arena.ToggleOpponents->SetOn(true);
    EXPECT_EQ(EmptyNoteOn(arena), "");
    Change([](StoredPlayer& player) {
        player.Edit<ArenaReward>([](ArenaReward& tickets) {
            tickets.freeArenaTicketUsed = 100;
            tickets.lastTimeUsedArenaTicket = UtcTime::Now();
        });
        while (const auto* ticket = player.FindItem("ARENA_TICKET"))
            player.items.Remove(Text(ticket->ItemInstanceId));
    });
    UIManager::Instance().HideDialog(UIDialogName::PopupArena);
    Loop::Run(0.5);
    EXPECT_EQ(Caption(fight()), "Fight");
    fight()->Click();
    EXPECT_TRUE(IsTold("UI_NOT_ENOUGH_ARENA_TICKET"));
    Change([](StoredPlayer& player) { player.AddItem("ARENA_TICKET"); });
    fight()->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    Loop::Run(0.5);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsPreparePhase(); }));
    EXPECT_EQ(Me().Inventory.CountOf("ARENA_TICKET"), 0);
}

TEST_F(PvpPagesTest, TeamsThatDefendAreSavedInTheirNewOrder) {
    PopupTournament& page = EnterTournament();
    const auto saved = [&] {
        return Mine().Section<TournamentFormation>(SyncEntityName::TOURNAMENT_FORMATION);
    };
    const TournamentFormation before = saved();
    ASSERT_EQ(before.defTeam.Count(), 3);
    page.ToggleDefense->SetOn(true);
    UITournamentFormation& teams = *page.uiDefenseTeam;
    for (const bool isConfirmed : {false, true}) {
        teams.btnAdjustOrder->Click();
        EXPECT_TRUE(teams.order->IsShown());
        Messages::Send(MessageType::OnTournamentDefOrderChange, 0, 2);
        (isConfirmed ? teams.btnConfirm : teams.btnCancel)->Click();
        ASSERT_TRUE(Wait([&] { return teams.content->IsShown() && !teams.order->IsShown(); }));
        EXPECT_EQ(saved().defTeam[0], before.defTeam[isConfirmed ? 2 : 0]);
        EXPECT_EQ(saved().defTeam[2], before.defTeam[isConfirmed ? 0 : 2]);
        for (int team = 0; team < TournamentRules::kTeams; ++team) {
            const auto& card = *teams.content->Child(team)->Get<UIFormationComp>();
            EXPECT_EQ(card.txtTitle->GetText(), "Team " + std::to_string(team + 1));
            EXPECT_EQ(card.listHeroSetup.at(0).instanceId, saved().defTeam[team].begin()->second);
        }
    }
    EXPECT_EQ(saved().defTeam[1], before.defTeam[1]);
    EXPECT_EQ(saved().atkTeam, before.atkTeam);
}

TEST_F(PvpPagesTest, EachBoardShowsTheBestFirstAndThePlayersPlace) {
    const struct {
        LeaderboardType type;
        StatisticName statistic;
        int best, own, last;
        std::string shown;
    } cases[] = {{LeaderboardType::ARENA, "ladderPoint", 1200, 1100, 1000, "1100"},
                 {LeaderboardType::TOURNAMENT, "tournamentPoint", 260, 250, 240, League::Of(250)->name},
                 {LeaderboardType::CAMPAIGN, "stage", 1510, 1505, 1501, "15-05"},
                 {LeaderboardType::TOWER, "towerLevel", 30, 20, 10, "20"}};
    for (const auto& one : cases) {
        Change([&](StoredPlayer& player) {
            player.displayName = "Me";
            player.statistics[one.statistic] = one.own;
            player.statistics["powerArena"] = 1234;
            player.statistics["powerTournament"] = 4321;
        });
        const std::string best = "Ann" + one.shown, last = "Borin" + one.shown;
        MakeOther(last, one.statistic, one.last);
        MakeOther(best, one.statistic, one.best);
        OpenDialog<PopupLeaderboard>({one.type, PopupLeaderboard::Source::Others});
        ASSERT_TRUE(Wait([&] { return Front<PopupLeaderboard>(); }));
        auto& board = *Front<PopupLeaderboard>();
        const auto names = [&] { return NamesOn<UILeaderboardComp>(board.content_list); };
        ASSERT_TRUE(Wait([&] { return !names().empty(); })) << one.statistic.text;
        EXPECT_TRUE(names().starts_with(best + " Me " + last)) << names();
        EXPECT_EQ(board.me->txt_idx->GetText(), "2") << one.statistic.text;
        const bool hasLeagues = one.type == LeaderboardType::TOURNAMENT;
        const auto rows = RowsOf<UILeaderboardComp>(board.content_list);
        for (const auto& row : {board.me, rows[1]}) {
            EXPECT_EQ((hasLeagues ? row->txt_league : row->txt_progress)->GetText(), one.shown);
            EXPECT_EQ(row->pnl_league->Owner().IsActive(), hasLeagues);
            EXPECT_EQ(row->txt_progress->Owner().IsActive(), !hasLeagues);
            EXPECT_EQ(row->img_rank->GetPicture()->Name(), "medal_silver");
            EXPECT_EQ(row->TextPower->Owner().IsActive(), hasLeagues || one.type == LeaderboardType::ARENA);
            if (row->TextPower->Owner().IsActive())
                EXPECT_EQ(row->TextPower->GetText(), hasLeagues ? "4321" : "1234");
        }
        EXPECT_EQ(rows[0]->img_rank->GetPicture()->Name(), "medal_gold");
        EXPECT_EQ(EmptyNoteOn(board), "");
        UIManager::Instance().HideDialog(UIDialogName::PopupLeaderboard);
        Loop::Run(0.5);
    }
}

TEST_F(PvpPagesTest, AMilestoneOfTheHallOfFameIsPaidOnce) {
    Change([](StoredPlayer& player) { player.statistics["stage"] = 805; });
    OpenDialog<PopupLeaderboard>({LeaderboardType::CAMPAIGN, PopupLeaderboard::Source::HOF});
    ASSERT_TRUE(Wait([&] { return Front<PopupLeaderboard>(); }));
    auto& board = *Front<PopupLeaderboard>();
    ASSERT_TRUE(Wait([&] { return board.content_list->ChildCount() > 0 && board.notiObject->IsActive(); }));
    board.ToggleReward->SetOn(true);
    Loop::Run(0.1);
    const auto open = [&] {
        std::vector<Ref<UIProgressionComp>> rows =
            board.leaderboardProgress->GetAllInChildren<UIProgressionComp>();
        std::erase_if(rows, [](const auto& row) { return !row->btn_collect->IsInteractable(); });
        return rows;
    };
    const auto last = RowsOf<UIProgressionComp>(board.leaderboardProgress).back();
    EXPECT_TRUE(last->pnl_unknown->IsActive());
    EXPECT_EQ(Caption(last->btn_collect), Translate("UI_INCOMPLETE"));
    EXPECT_FALSE(last->txt_name->IsEnabledAndShown());
    const size_t reached = open().size();
    ASSERT_GT(reached, 0u);
    EXPECT_LT(reached, board.leaderboardProgress->GetAllInChildren<UIProgressionComp>().size());
    for (size_t left = reached; left > 0; --left) {
        const auto row = open()[0];
        const int gems = Me().Currency.Gem + row->itemGrid->giftPack()->GetPrimitiveInt("GE");
        EXPECT_EQ(Caption(row->btn_collect), Translate("UI_COLLECT"));
        TapTwice(row->btn_collect);
        ASSERT_TRUE(Wait([&] { return open().size() == left - 1; }));
        EXPECT_EQ(Caption(row->btn_collect), Translate("UI_COLLECTED"));
        EXPECT_EQ(Me().Currency.Gem, gems);
    }
    EXPECT_FALSE(board.notiObject->IsActive());
    board.CloseDialog();
    Loop::Run(0.5);
    OpenDialog<PopupLeaderboard>({LeaderboardType::CAMPAIGN, PopupLeaderboard::Source::HOF});
    Loop::Run(0.5);
    board.ToggleReward->SetOn(true);
    EXPECT_TRUE(open().empty());
}

/// A season of the grand tournament, in which the player at the screen takes part.
struct GrandTournamentPagesTest : PvpPagesTest {
    const DateTime start = DateTime::Of(2030, 5, 7);

    void SetUp() override {
        PvpPagesTest::SetUp();
        GoTo(0, 9);
        Change([](StoredPlayer& player) {
            player.displayName = "Me";
            player.statistics["stage"] = 3001;
            player.currencies["GO"] = 10'000'000;
        });
        const Text hero = Mine().FindItem("hero_Kha")->ItemInstanceId;
        for (int i = 0; i < GrandTournamentSeason::kPlayers; ++i) {
            StoredPlayer& player = backend->Game().Players().Create("test", std::to_string(i));
            player.displayName = "P" + std::to_string(i);
            player.items = Mine().items;
            player.Edit<TournamentFormation>(SyncEntityName::TOURNAMENT_FORMATION, [&](auto& teams) {
                teams.defTeam = List<Map<int, Text>>(TournamentRules::kTeams, {{0, hero}});
            });
            player.statistics["tournamentPoint"] = 400 - i;
            player.statistics["powerGrandTournament"] = 100'000 - 500 * i;
        }
        Mine().statistics["tournamentPoint"] = 380;
        Mine().statistics["powerGrandTournament"] = 1000;
        Season();
        PFDataManager::Instance().listGTInfo = kEmpty;  // of the last test, whose clock was ahead
    }
    void GoTo(int day, int hour) {
        ErrorOf(HelloRequest{});  // an older answer that comes after the jump would be taken for a new one
        Clock::SetUtcNow(start.AddDays(day).AddSeconds(hour * 3600));
    }
    TitleGrandTournament Season() { return *GrandTournamentSeason::Now(backend->Game().Players()).state; }
    std::string NameOf(const Text& id) { return std::string(Kept(id).displayName); }
    PopupGrandTournament& OpenOn(int day, int hour) {
        GoTo(day, hour);
        Change([](StoredPlayer&) {});
        auto& colosseum = Open<PopupColosseum>(UIDialogName::PopupColosseum);
        EXPECT_TRUE(
            Wait([&] { return colosseum.txtGTSeasonStatus->GetText() != Translate("UI_UPDATING_STATUS"); }));
        colosseum.OnClickedGrandTournament();
        EXPECT_TRUE(Wait([&] { return Front<PopupGrandTournament>(); }));
        return *Front<PopupGrandTournament>();
    }
    /// Returns a player's name, with "+" after a victory, and "-" after a defeat.
    static std::string Mark(const UIGrandTournamentPlayerComp& player) {
        const bool isGrey = player.Owner().Get<GroupAlpha>()->alpha < 1;
        const bool isGolden = player.TextDisplayName->GetColor() == Theme::ColorOf("gold");
        return std::string(player.TextDisplayName->GetText()) + (isGolden ? "+" : "") + (isGrey ? "-" : "");
    }
    /// Returns how a match has to look, such as "P1+ P2-".
    std::string MarksOf(const PFGrandTournamentPlayerMatchmake& match) {
        const bool isWon = match.result == BattleResult::WIN;
        const auto mark = [&](bool won) { return !match.IsFinished() ? "" : won ? "+" : "-"; };
        return NameOf(match.player1) + mark(isWon) + " " + NameOf(match.player2) + mark(!isWon);
    }
};

TEST_F(GrandTournamentPagesTest, AGroupShowsItsStandingsAndMatches) {
    PopupGrandTournament& page = OpenOn(2, 13);
    UIGrandTournamentGroupStage& groups = *page.uiGroupStage;
    const auto members = [&] { return RowsOf<UILeaderboardComp>(groups.contentResults); };
    const auto matches = [&] { return RowsOf<UIGrandTournamentMatchComp>(groups.content); };
    ASSERT_TRUE(Wait([&] { return members().size() == 8; }));
    EXPECT_TRUE(page.ToggleGroups->IsOn());
    const TitleGrandTournament season = Season();
    EXPECT_NE(NamesOn<UILeaderboardComp>(groups.contentResults).find("Me "), std::string::npos)
        << "first the player's own group";
    EXPECT_EQ(groups.txtDay->GetText(), "Day 4") << "with its next matches";
    for (int day = 0; day < 7; ++day) groups.OnClickedPreviousDay();
    for (int group = 0; group < 8; ++group) groups.OnClickedPreviousGroup();
    for (const int number : {0, 1}) {
        EXPECT_EQ(groups.txtGroup->GetText(), "Group " + std::to_string(number + 1));
        const PFGrandTournamentGroup& group = *season.listMatchGroupStage.Get(number);
        int before = 3;
        for (const auto& row : members()) {
            const int won = group.listPlayers.Get(row->Shown().id);
            EXPECT_EQ(row->txt_progress->GetText(), fmt::format("{} : {}", won, 3 - won));
            EXPECT_LE(won, before) << "the best come first";
            before = won;
        }
        for (const int day : {1, 2, 3, 4}) {
            EXPECT_EQ(groups.txtDay->GetText(), "Day " + std::to_string(day));
            ASSERT_EQ(matches().size(), 4u);
            for (int i = 0; i < 4; ++i) {
                const auto& row = *matches()[i];
                EXPECT_EQ(Mark(*row.p1) + " " + Mark(*row.p2),
                          MarksOf(*group.matchGroupStage[(day - 1) * 4 + i]));
                EXPECT_EQ(row.btnLog->Owner().IsActive(), day < 4);
            }
            groups.OnClickedNextDay();
        }
        for (int day = 0; day < 7; ++day) groups.OnClickedPreviousDay();
        groups.OnClickedNextGroup();
    }
    groups.OnClickedPreviousGroup();

    // A tap on a member shows his matches, and a second tap those of the day.
    const auto member = members()[2];
    const std::string name(member->TextDisplayName->GetText());
    member->Owner().Get<Button>()->Click();
    ASSERT_EQ(matches().size(), 7u);
    EXPECT_EQ(groups.txtDay->GetText(), name);
    for (const auto& row : matches())
        EXPECT_TRUE(row->p1->Shown().name == name || row->p2->Shown().name == name);
    const bool isWon = Mark(*matches()[0]->p1).ends_with('+');
    for (StoredPlayer* player : backend->Game().Players().Everybody())  // they have no teams any more
        player->sections.Remove(SyncEntityName::TOURNAMENT_FORMATION);
    matches()[0]->btnLog->Click();
    ASSERT_TRUE(Wait([&] { return Front<PopupGTBattleLog>(); }));
    const auto& log = *Front<PopupGTBattleLog>();
    EXPECT_EQ(Mark(*log.p1), Mark(*matches()[0]->p1));
    EXPECT_EQ(Mark(*log.p2), Mark(*matches()[0]->p2));
    const std::string score(log.txtFinalScore->GetText());
    EXPECT_EQ(score[isWon ? 0 : 2], '3') << score << ": until one of them has no team left";
    EXPECT_LT(score[isWon ? 2 : 0], '3') << score;
    EXPECT_EQ(RowsOf<UITournamentRecordComp>(log.logContent).size(),
              static_cast<size_t>(score[0] - '0' + score[2] - '0'));
    UIManager::Instance().HideDialog(UIDialogName::PopupGTBattleLog);
    member->Owner().Get<Button>()->Click();
    EXPECT_EQ(matches().size(), 4u);
}

TEST_F(GrandTournamentPagesTest, AParticipantSetsUpTeamsUntilNoon) {
    EXPECT_FALSE(OpenOn(2, 13).btnTeam->Owner().IsActive());
    UIManager::Instance().HideDialog(UIDialogName::PopupGrandTournament);
    Loop::Run(0.5);
    PopupGrandTournament& page = OpenOn(3, 9);
    EXPECT_TRUE(page.txtBattleStartIn->Owner().IsActive());
    ASSERT_TRUE(IsShown(page.btnTeam));
    page.btnTeam->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    const BattleSetup& setup = GameManager::instance->setup;
    EXPECT_EQ(setup.gameMode, GameMode::GRAND_TOURNAMENT);
    EXPECT_TRUE(setup.isDefTeam);
}

TEST_F(GrandTournamentPagesTest, TheFinalsShowWhoHasGotHowFar) {
    const auto marks = [&](const Ref<SceneObject>& round) {
        std::string all;
        for (const auto& player : RowsOf<UIGrandTournamentPlayerComp>(round)) all += Mark(*player) + " ";
        return all;
    };
    const auto expected = [&](const TitleGrandTournament::Matches& matches) {
        std::string all;
        for (const auto& match : matches) all += MarksOf(*match) + " ";
        return all;
    };
    for (const bool hasEnded : {false, true}) {
        PopupGrandTournament& page = OpenOn(hasEnded ? 12 : 8, 13);
        EXPECT_TRUE(page.ToggleFinals->IsOn());
        const UIGrandTournamentFinalRound& finals = *page.uiFinalRound;
        const TitleGrandTournament season = Season();
        ASSERT_TRUE(Wait([&] {
            return marks(finals.listPlayerQuarterRound) == expected(season.matchQuarterFinals);
        })) << marks(finals.listPlayerQuarterRound);
        EXPECT_EQ(marks(finals.listPlayerSemiRound), expected(season.matchSemiFinalRound));
        EXPECT_EQ(marks(finals.listPlayerFinalRound), hasEnded ? expected(season.matchFinalRound) : "? ? ");
        EXPECT_EQ(marks(finals.champion), hasEnded ? NameOf(season.champion) + "+ " : "? ");
        const auto logs = [](const Ref<SceneObject>& round) {
            return round->GetAllInChildren<Button>().size();
        };
        EXPECT_EQ(logs(finals.logsQuarter), 4u);
        EXPECT_EQ(logs(finals.logsSemi), hasEnded ? 2u : 0u);
        EXPECT_EQ(logs(finals.logsFinal), hasEnded ? 1u : 0u);
        if (!hasEnded) {  // some servers publish results before the round is over
            const auto& known = *PFDataManager::Instance().listGTInfo.begin()->second;
            known.matchSemiFinalRound[0]->result = BattleResult::WIN;
            page.OnTabChanged();
            EXPECT_EQ(marks(finals.listPlayerSemiRound), expected(season.matchSemiFinalRound));
            known.matchSemiFinalRound[0]->result = BattleResult::NONE;
        }
        page.ToggleHallOfFame->SetOn(true);
        EXPECT_EQ(EmptyNoteOn(page), Translate("UI_NO_SEASON_BEFORE"));
        page.OnEscapePress();
        Loop::Run(0.5);
    }
    const std::string champion = NameOf(Season().champion);
    PopupGrandTournament& page = OpenOn(14, 9);
    EXPECT_TRUE(page.ToggleGroups->IsOn()) << "the next season has begun";
    page.ToggleHallOfFame->SetOn(true);
    EXPECT_EQ(EmptyNoteOn(page), "");
    const auto best = RowsOf<UILeaderboardComp>(page.uiHallofFame);
    ASSERT_EQ(best.size(), 8u);
    EXPECT_EQ(best[0]->TextDisplayName->GetText(), champion);
    EXPECT_EQ(best[7]->txt_idx->GetText(), "8");
}

TEST_F(GrandTournamentPagesTest, TheColosseumTellsWhichRoundIsOn) {
    const struct {
        int day;
        const char* round;  // null: the season is over
        bool canBet;
    } cases[] = {{1, "UI_GROUP_STAGE", false},
                 {7, "UI_QUARTER_FINAL", true},
                 {9, "UI_SEMI_FINAL", true},
                 {11, "UI_FINAL_ROUND", true},
                 {13, nullptr, false}};
    for (const auto& [day, round, canBet] : cases) {
        GoTo(day, 9);
        Change([](StoredPlayer&) {});
        auto& page = Open<PopupColosseum>(UIDialogName::PopupColosseum);
        const std::string status = round ? Translate("UI_IN_PROGRESS") + " " + Translate(round)
                                         : Translate("UI_SEASON_HAD_FINISHED");
        EXPECT_TRUE(Wait([&] { return page.txtGTSeasonStatus->GetText() == status; }))
            << page.txtGTSeasonStatus->GetText();
        EXPECT_EQ(page.grandTournamentNotiComp->IsActive(), canBet) << day;
        EXPECT_EQ(page.txtGTStartIn->Owner().IsActive(), canBet || !round)
            << "until the next fights or season";
        page.CloseDialog();
        Loop::Run(0.5);
    }
}

TEST_F(GrandTournamentPagesTest, ABetIsPaidOnceAndMayChangeSides) {
    PopupGrandTournament& page = OpenOn(7, 9);
    ASSERT_TRUE(Wait([&] { return page.notiWager->IsActive(); }));
    page.ToggleWager->SetOn(true);
    UIGrandTournamentWagerRecord& bets = *page.uiWagerRecord;
    ASSERT_TRUE(bets.uiBattleWager->IsShown());
    EXPECT_TRUE(bets.btnBet1->Owner().IsActive() && bets.btnBet2->Owner().IsActive());
    const int gold = Me().Currency.Gold;
    bets.btnBet2->Click();
    Answer("UI_NO");
    Loop::Run(0.3);
    EXPECT_EQ(Me().Currency.Gold, gold);
    bets.btnBet2->Click();
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return bets.player2->imgBacked->IsActive(); }));
    const int stake = gold - Me().Currency.Gold;
    EXPECT_EQ(stake, GrandTournamentBetInfo::StakeAt(3001));
    EXPECT_FALSE(bets.player1->imgBacked->IsActive() || bets.btnBet2->Owner().IsActive());
    EXPECT_EQ(bets.btnBet1->Owner().Get<Label>()->GetText(), Translate("UI_CHANGE_BET"));
    bets.btnBet1->Click();
    ASSERT_TRUE(Wait([&] { return bets.player1->imgBacked->IsActive(); })) << "without a question";
    EXPECT_EQ(Me().Currency.Gold, gold - stake);
    const auto records = bets.recordContent->GetAllInChildren<UIGrandTournamentMatchComp>();
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(records[0]->p1->TextDisplayName->GetText(), bets.player1->TextDisplayName->GetText());
    EXPECT_TRUE(records[0]->p1->imgBacked->IsActive());
    const std::string price = GameUtils::MinimizeValue(stake), round = Translate("UI_QUARTER_FINAL") + "\n";
    EXPECT_EQ(records[0]->txtResult->GetText(), round + price);
    EXPECT_FALSE(IsShown(records[0]->btnLog)) << "they haven't fought yet";
    page.CloseDialog();
    Loop::Run(0.5);

    OpenOn(9, 9);
    ASSERT_TRUE(Wait([&] { return page.uiWagerReport->Owner().IsShown(); }));
    page.ToggleWager->SetOn(true);
    const bool isWon = Mine().Section<GrandTournamentBetMode>().listBetRecord[0]->IsWon();
    const auto settled = page.uiWagerRecord->recordContent->GetInChildren<UIGrandTournamentMatchComp>();
    EXPECT_EQ(settled->txtResult->GetText(),
              round + (isWon ? "+" + GameUtils::MinimizeValue(2 * stake) : "-" + price));
    EXPECT_EQ(settled->txtResult->GetColor(), GameUtils::GetTextColorByPosibility(isWon));
    EXPECT_TRUE(IsShown(settled->btnLog));
}

}  // namespace
}  // namespace talvenor::backend
