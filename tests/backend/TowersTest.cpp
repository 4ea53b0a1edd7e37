#include <nlohmann/json.hpp>

#include "AtTheScreen.h"
#include "TestClient.h"
#include "app/menu/UIFortressTab.h"
#include "data/Me.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/Graphic.h"
#include "heroes/team_setup/UISetupHero.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTower.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/modes/TowerKind.h"
#include "model/modes/TowerRaceMode.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/pvp/PvpRules.h"
#include "modes/tower/PopupTowerRace.h"
#include "modes/tower/UITower.h"
#include "modes/tower/UITowerLevelComp.h"
#include "pvp/PopupLeaderboard.h"
#include "social/UILeaderboardComp.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor::backend {

using enum TowerRace;

struct TowersTest : BackendTest {
    std::optional<TestClient> client;

    TowersTest() {
        GoTo(DateTime::Of(2030, 5, 7, 12));  // a Tuesday
        client.emplace(*this);
        EXPECT_EQ(client->Connect(), 0);
    }
    void GoTo(DateTime now) {
        Clock::SetUtcNow(now);
        backend->Update();
    }
    const StoredPlayer& Kept() { return *backend->Game().Players().Find(client->id); }
    int Begin(TowerRace tower, int floor) {
        return client->ErrorOf(TowerBeginRequest{.towerType = tower, .towerLevel = floor});
    }
    int End(BattleResult result) { return client->ErrorOf(TowerCompletedRequest{.result = result}); }
    int FloorsToday() {
        return Kept().Section<TowerRaceMode>(SyncEntityName::TOWER_ELF_MODE).countFloorFinished;
    }
};

TEST_F(TowersTest, AFloorCountsOnce) {
    EXPECT_EQ(Begin(Elf, 2), Error::TOWER_LEVEL_INVALID);
    EXPECT_EQ(Begin(Elf, 1), 0);
    EXPECT_EQ(End(BattleResult::WIN), 0);
    EXPECT_EQ(Kept().Statistic("towerLevelElf"), 2);
    EXPECT_LT(Kept().Statistic("towerLevel"), 2);
    EXPECT_EQ(End(BattleResult::WIN), 0) << "the same answer";
    EXPECT_EQ(End(BattleResult::LOSE), Error::TOWER_END_INVALID);
    EXPECT_EQ(FloorsToday(), 1);
}

TEST_F(TowersTest, AVictoryAfterACutWaitsUntilTheDiskHasRoom) {
    client->AskInVain(TowerBeginRequest{.towerType = Elf, .towerLevel = 1},
                      [&] { client->connection.Stop(); });
    EXPECT_TRUE(Until([&] { return !Kept().isOnline; }, [] {}));
    EXPECT_EQ(client->Connect(), 0);
    FillDisk();
    EXPECT_EQ(End(BattleResult::WIN), Error::COMMON_ERROR);
    EmptyDisk();
    EXPECT_EQ(End(BattleResult::WIN), 0);
    EXPECT_EQ(Kept().Statistic("towerLevelElf"), 2);
}

TEST_F(TowersTest, ARaceHasItsDayAndTenFloorsOfIt) {
    EXPECT_EQ(Begin(Beast, 1), Error::TOWER_RACE_TIME_INVALID);
    EXPECT_EQ(Begin(static_cast<TowerRace>(6), 1), Error::WRONG_REQUEST);
    EXPECT_EQ(Begin(Elf, 1), 0);
    EXPECT_EQ(End(BattleResult::LOSE), 0);
    for (int floor = 1; floor <= 10; ++floor) {
        EXPECT_EQ(Begin(Elf, floor), 0) << floor;
        EXPECT_EQ(End(BattleResult::WIN), 0);
    }
    EXPECT_EQ(Begin(Elf, 11), Error::TOWER_RACE_LIMIT_DAILY);
    EXPECT_EQ(Begin(Normal, 1), 0);

    GoTo(DateTime::Of(2030, 5, 11));  // on Saturdays all towers are open
    EXPECT_EQ(Begin(Beast, 1), 0);
    EXPECT_EQ(Begin(Elf, 11), 0);
    EXPECT_EQ(FloorsToday(), 0);
    GoTo(DateTime::Of(2030, 5, 12));
    EXPECT_EQ(End(BattleResult::WIN), 0);
    EXPECT_EQ(FloorsToday(), 0) << "it began on the day before";
}

TEST(PopupTowerRaceTest, TodaysTowerStandsSecond) {
    const auto towersAt = [](int day) {
        Clock::SetUtcNow(DateTime::Of(2030, 5, day, 12));
        const auto towers = PopupTowerRace::Towers();
        Clock::SetUtcNow({});
        return towers;
    };
    EXPECT_EQ(towersAt(8), (std::vector{Normal, Goblin, Beast, Elf, Human, Undead}));
    EXPECT_EQ(towersAt(12), (std::vector{Normal, Beast, Elf, Goblin, Human, Undead}));
}

struct TowerScreenTest : AtTheScreenTest {
    void SetStatistic(StatisticName name, int value) {
        StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(kept, [&] { kept.statistics[name] = value; });
    }
    MainTabsController& Menus() { return *MainTabsController::instance; }
    UIFortressTab& Fortress() { return *Menus().Get<UIFortressTab>(MainTabsController::Tab::Fortress); }
    Ref<UITowerLevelComp> Floor(int level) {
        const Ref<SceneObject> floors = UITower::Find()->towerContent;
        for (int i = 0; i < floors->ChildCount(); ++i)
            if (auto* floor = floors->Child(i)->Get<UITowerLevelComp>())
                if (floor->Owner().IsShown() && floor->conf->level == level) return floor;
        return nullptr;
    }
};

TEST_F(TowerScreenTest, APlayerClimbsAfterAVictory) {
    ASSERT_TRUE(Wait([&] { return IsWelcome() && Menus().CanChangeTab(); }));
    SetStatistic("stage", 411);
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 411; }));
    Menus().OnChangeTabClick(MainTabsController::Tab::Fortress);
    Loop::Run(0.5);

    Fortress().OnShowTowerUI(false);
    Loop::Run(0.3);
    EXPECT_FALSE(Fortress().parentUIContent->IsActive());
    UIDialogManager::Instance().HideAllActiveDialogs();  // as a cut connection does
    Loop::Run(0.3);
    EXPECT_TRUE(Fortress().parentUIContent->IsShown());

    Fortress().OnShowTowerUI(false);
    Loop::Run(0.3);
    ShownDialog<PopupTowerRace>()->Choose(Normal);
    Loop::Run(0.3);
    ASSERT_TRUE(Floor(1) && Floor(3));
    EXPECT_FALSE(Fortress().parentUIContent->IsActive());
    EXPECT_EQ(Floor(1)->status, UITowerLevelComp::Status::Current);
    Fortress().OnBackToParentUI();
    Loop::Run(0.3);
    ASSERT_TRUE(ShownDialog<PopupTowerRace>()) << "the way back leads to the list of towers";
    ShownDialog<PopupTowerRace>()->Choose(Normal);
    Loop::Run(0.3);

    UITower::Find()->Owner().SetActive(false);
    SetStatistic("towerLevel", 2);
    ASSERT_TRUE(Wait([&] { return Me().Statistic.TowerLevel == 2; }));
    Fortress().OnShowTowerUI(true);
    ASSERT_TRUE(Floor(2));
    EXPECT_EQ(Floor(2)->pnlChallenge->alpha, 0) << "not there yet";
    Loop::Run(4);
    EXPECT_EQ(Floor(2)->pnlChallenge->alpha, 1);
    EXPECT_EQ(Floor(2)->imgShade->alpha, 0);
    EXPECT_EQ(Floor(1)->status, UITowerLevelComp::Status::Passed);
    Floor(2)->OnClickedBattle();
    ASSERT_TRUE(TeamSetup());
    EXPECT_EQ(TeamSetup()->txtStage->GetText(), "Floor 2");
    TeamSetup()->btnFight->Click();
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->Decide(BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    EXPECT_TRUE(Result()->txtStage->Owner().IsShown());
    EXPECT_EQ(Result()->txtStage->GetText(), "Floor 2") << "not the next one";
}

TEST_F(TowerScreenTest, AVictoryInTheTowerOfARaceCountsThereAlone) {
    ASSERT_TRUE(Wait([&] { return IsWelcome() && Menus().CanChangeTab(); }));
    const std::vector<TowerRace> towers = PopupTowerRace::Towers();
    const TowerRace today = *std::find_if(towers.begin() + 1, towers.end(), &PopupTowerRace::IsOpen);
    const std::string race(ToString(today));
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(kept, [&] {
        kept.AddItem(GameConfigManager::configHero->GetChessByClassOrRace(race).at(0)->catalogId);
        kept.statistics["stage"] = 1505;
        kept.statistics[TowerKind::Of(today).statistic] = 5;  // a floor with a hero of this race
    });
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 1505; }));
    const int normal = kept.Statistic("towerLevel");
    Menus().OnChangeTabClick(MainTabsController::Tab::Fortress);
    Loop::Run(0.5);
    Fortress().OnShowTowerUI(false);
    Loop::Run(0.3);
    ShownDialog<PopupTowerRace>()->Choose(today);
    Loop::Run(0.3);
    ASSERT_TRUE(Floor(5));
    const GiftPack promised = *Floor(5)->itemContent->giftPack();
    EXPECT_TRUE(promised.Items.Contains("RARE_" + ToUpper(race) + "_CARD"));
    Floor(5)->OnClickedBattle();
    ASSERT_TRUE(TeamSetup());
    Loop::Run(0.5);
    Tap(TeamSetup()->uISetupHero->heroContent->Child(0));
    Loop::Run(0.1);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->Decide(BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    const GiftPack& given = *Result()->itemGrid->giftPack();
    for (const auto& [currency, amount] : promised.PrimitiveInts)
        EXPECT_EQ(given.GetPrimitiveInt(currency), amount) << currency;
    for (const Text& item : promised.Items) EXPECT_TRUE(given.Items.Contains(item)) << item;
    EXPECT_EQ(kept.Statistic(TowerKind::Of(today).statistic), 6);
    EXPECT_EQ(kept.Statistic("towerLevel"), normal);
    Loop::Run(0.5);
    Tap(&Result()->btnProgress->Owner());
    ASSERT_TRUE(Wait([&] { return TeamSetup(); })) << "the button leads to the next floor";
    EXPECT_EQ(GameManager::instance->setup.towerRace, today);
    EXPECT_EQ(TeamSetup()->txtStage->GetText(), "Floor 6");
}

TEST_F(TowerScreenTest, ATowerShowsWhatIsWonWhatIsNextAndWhoIsFarthest) {
    using Status = UITowerLevelComp::Status;
    ASSERT_TRUE(Wait([&] { return IsWelcome() && Menus().CanChangeTab(); }));
    SetStatistic("stage", 1505);
    SetStatistic("towerLevelElf", 4);
    SetStatistic("towerLevel", 9);
    ASSERT_TRUE(Wait([&] { return Me().Statistic.TowerLevel == 9; }));
    Menus().OnChangeTabClick(MainTabsController::Tab::Fortress);
    Loop::Run(0.5);
    Fortress().OnShowTowerUI(true);
    const Ref<UITower> page = UITower::Find();
    for (const TowerRace tower : {Elf, Normal}) {  // it is a Tuesday
        page->Show(tower);
        Loop::Run(0.3);
        const int current = tower == Elf ? 4 : 9;
        std::vector<int> levels;
        for (const auto& floor : page->towerContent->GetAllInChildren<UITowerLevelComp>()) {
            const int level = floor->conf->level;
            levels.push_back(level);
            EXPECT_EQ(floor->txtFloor->GetText(), "Floor " + std::to_string(level));
            EXPECT_EQ(floor->status, level < current    ? Status::Passed
                                     : level == current ? Status::Current
                                                        : Status::Locked);
            EXPECT_EQ(floor->img_victory->IsActive(), level < current) << level;
            EXPECT_EQ(floor->pnlChallenge->Owner().IsActive(), level == current) << level;
            EXPECT_EQ(floor->imgShade->alpha, level > current ? 1 : 0) << level;
        }
        EXPECT_EQ(levels, (std::vector{current + 2, current + 1, current, current - 1, current - 2}));
        EXPECT_EQ(page->txtTitleInfo->GetText(),
                  Translate(tower == Elf ? "UI_TOWER_ELF" : "UI_TOWER_OF_MADNESS"));
        EXPECT_EQ(page->txtBodyInfo->GetText(),
                  tower == Elf ? Translate("UI_RACE_TOWER_INFO", 0) : Translate("UI_TOWER_INFO"));
        page->OnLeaderboardClick();
        ASSERT_TRUE(Wait([&] { return Front<PopupLeaderboard>(); }));
        const auto& board = *Front<PopupLeaderboard>();
        ASSERT_TRUE(Wait([&] { return board.me->txt_progress->GetText() == std::to_string(current); }))
            << board.me->txt_progress->GetText();
        UIManager::Instance().HideDialog(UIDialogName::PopupLeaderboard);
        Loop::Run(0.5);
    }

    // The way back from the set-up of a team leads to the tower.
    Floor(9)->OnClickedBattle();
    ASSERT_TRUE(TeamSetup());
    Loop::Run(0.5);
    TeamSetup()->OnClickedBack();
    ASSERT_TRUE(Wait([&] { return page->Owner().IsShown(); }));

    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(kept, [&] {
        kept.Edit<TowerRaceMode>(SyncEntityName::TOWER_ELF_MODE,
                                 [](auto& today) { today.countFloorFinished = 10; });
    });
    ASSERT_TRUE(Wait([&] { return Me().Data.KeyGameMode.IsTowerRaceLimited(Elf); }));
    page->Show(Elf);
    Loop::Run(0.3);
    Floor(4)->OnClickedBattle();
    EXPECT_FALSE(TeamSetup()) << "ten floors a day";
}

TEST_F(TowerScreenTest, TheFortressNamesThePlacesInArenaAndTournament) {
    ASSERT_TRUE(Wait([&] { return IsWelcome() && Menus().CanChangeTab(); }));
    for (const auto& [device, points] : {std::pair{"a", 390}, {"b", 350}, {"c", 350}, {"d", 300}}) {
        StoredPlayer& rival = *backend->Game().Players().Find(LogIn(device)["PlayFabId"].get<std::string>());
        backend->Game().Change(rival, [&] {
            rival.statistics["server"] = Me().Statistic.Server;
            rival.statistics["tournamentPoint"] = points;
            rival.statistics["ladderPoint"] = 4 * points;
        });
    }
    SetStatistic("stage", 2001);
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 2001; }));
    SetStatistic("tournamentPoint", TournamentRules::kLowest);
    ASSERT_TRUE(Wait([&] { return Me().Statistic.TournamentPoint > 0; }));
    Menus().OnChangeTabClick(MainTabsController::Tab::Fortress);
    ASSERT_TRUE(Wait([&] { return Fortress().txtTournamentRank->GetText() == "5"; }))
        << Fortress().txtTournamentRank->GetText();
    for (const auto& [points, place] : {std::pair{1000, "5"}, {1500, "2"}}) {
        SetStatistic("ladderPoint", points);
        EXPECT_TRUE(Wait([&] { return Fortress().txt_arena_rank->GetText() == place; }))
            << Fortress().txt_arena_rank->GetText();
    }

    auto& ranking = Open<PopupLeaderboard>(UIDialogName::PopupLeaderboard,
                                           PopupLeaderboard::Param{.type = LeaderboardType::TOURNAMENT});
    ASSERT_TRUE(Wait([&] { return ranking.me->txt_idx->GetText() == "5"; }))
        << ranking.me->txt_idx->GetText();
    EXPECT_EQ(ranking.content_list->Child(3)->Get<UILeaderboardComp>()->txt_idx->GetText(), "4");
}

}  // namespace talvenor::backend
