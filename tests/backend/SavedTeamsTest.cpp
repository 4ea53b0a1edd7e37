#include <map>
#include <set>

#include "OwnItemsTest.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FlatFigure.h"
#include "engine/input/BoxCollider.h"
#include "engine/ui/Image.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/FormationTab.h"
#include "heroes/team_setup/PopupBuffRace.h"
#include "heroes/team_setup/PopupChangeSubFormationName.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "heroes/team_setup/SetupTeamTab.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/config/ConfigBuffRaceNew.h"
#include "model/config/ConfigHero.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/DungeonMode.h"
#include "model/rules/GameFormula.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

struct SavedTeamsTest : OwnItemsTest {
    static UIFormationComp& Card(const Ref<FormationTab>& tab, int index) {
        return *tab->listFormation->Child(index)->Get<UIFormationComp>();
    }
    /// Returns the page that shows the saved teams.
    Ref<FormationTab> Page() {
        MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Heroes);
        Messages::Send(MessageType::OnMoveToFormationTab);
        Loop::Run(0.5);
        return MainTabsController::instance->PageAt(MainTabsController::Tab::Heroes)
            ->GetInChildren<FormationTab>();
    }
    void TapHero(int index) {
        Tap(TeamSetup()->uISetupHero->heroContent->Child(index));
        Loop::Run(0.1);
    }
    void OpenTeam(GameMode mode) {
        BattleSetup setup{.gameMode = mode};
        setup.opponentHeroes[2] = std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = 1});
        PopupSetupTeam::Open(std::move(setup));
        ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; }));
        Loop::Run(0.3);
    }
    void Leave(bool saves) {
        TeamSetup()->OnClickedBack();
        Question().OnBtnClick(saves ? 0 : 1);
        ASSERT_TRUE(Wait(
            [&] { return !UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupSetupTeam); }));
    }
    static std::set<int> Team() {
        std::set<int> heroes;
        for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
            if (unit && unit->IsPlayer()) heroes.insert(unit->Id());
        return heroes;
    }
    static size_t OnBoard() {
        return static_cast<size_t>(
            std::ranges::count_if(GameManager::instance->heroesManager->listHeroOnBoard,
                                  [](const Ref<AIController>& unit) { return unit && unit->IsPlayer(); }));
    }
};

TEST_F(SavedTeamsTest, ATeamIsKeptNamedFoughtWithAndCleared) {
    Loop::Run(1.5);  // the menu takes no taps in its first second
    const Ref<FormationTab> page = Page();
    ASSERT_TRUE(page);
    EXPECT_TRUE(Card(page, 9).Owner().IsShown());
    Tap(&Card(page, 0).Owner());
    Loop::Run(0.3);
    ASSERT_TRUE(TeamSetup());
    EXPECT_FALSE(TeamSetup()->toggleFormation->Owner().IsShown());
    TapHero(0);
    EXPECT_EQ(OnBoard(), 1u);
    TapTwice(TeamSetup()->btnSave);
    ASSERT_TRUE(Wait([&] { return !TeamSetup(); }));
    EXPECT_EQ(Me().Data.KeyFormation.sub1->l.Count(), 1);
    EXPECT_TRUE(page->Owner().IsShown());
    EXPECT_EQ(Card(page, 0).listHeroSetup.size(), 1u);
    Card(page, 0).OnClickedFormation();
    Loop::Run(0.3);
    TeamSetup()->btnSave->Click();
    EXPECT_TRUE(IsTold("UI_NO_CHANGES_HAVE_BEEN_MADE"));
    TeamSetup()->OnClickedBack();
    ASSERT_TRUE(Wait([&] { return !TeamSetup(); }));

    // A team can be named, also with spaces.
    Card(page, 0).OnClickedChangeName();
    Loop::Run(0.3);
    auto& dialog =
        dynamic_cast<PopupChangeSubFormationName&>(*UIDialogManager::Instance().GetTopDialogShowing());
    for (const char* refused : {"  ", "ab", "thirteen long", "Team 1 "}) {
        dialog.inputField->SetText(refused);
        dialog.OnClickedConfirm();
    }
    EXPECT_TRUE(Me().Data.KeyFormation.sub1->name.empty());
    dialog.inputField->SetText(" For bosses ");
    dialog.OnClickedConfirm();
    dialog.OnClickedConfirm();
    ASSERT_TRUE(HasClosed(dialog));
    EXPECT_EQ(Card(page, 0).txtTitle->GetText(), "For bosses");
    EXPECT_EQ(SubFormations::NameOf(0), "For bosses");

    // The saved team replaces the one on the board, which is saved first.
    MainTabsController::instance->OnChangeTabClick(MainTabsController::Tab::Battle);
    Loop::Run(0.5);
    Tap(&Menu()->btnStartBattle->Owner());
    Loop::Run(0.3);
    const size_t before = OnBoard();
    ASSERT_GT(before, 1u);
    const Ref<FormationTab> tab = TeamSetup()->formationTab;
    Tap(&TeamSetup()->toggleFormation->Owner());
    Loop::Run(0.1);
    EXPECT_FALSE(Card(tab, 1).Owner().IsShown()) << "never saved";
    EXPECT_FALSE(TeamSetup()->pnlHeroes->IsShown());
    TapTwice(TeamSetup()->formationTab->Owner().Parent(), "btnSaveCurrent");
    ASSERT_TRUE(Wait([&] { return Card(tab, 1).Owner().IsShown(); }));
    EXPECT_TRUE(SubFormations::IsSaved(1));
    EXPECT_TRUE(IsTold(Translate("UI_SAVE_AS_FORMATION", 2)));
    EXPECT_TRUE(TeamSetup()->imgSaveFormationIndicator->IsActive());
    Loop::Run(2);  // a double tap saves only once
    TeamSetup()->btnSaveCurrent->Click();
    EXPECT_TRUE(IsTold("UI_DUPLICATE_FORMATION_ALREADY_EXIST"));
    Card(tab, 0).OnSelectFormation();
    Loop::Run(0.1);
    EXPECT_EQ(OnBoard(), 1u);
    EXPECT_TRUE(Card(tab, 0).contentListHero->Child(0)->Get<HeroTierComp>()->Selected());
    EXPECT_FALSE(Card(tab, 1).contentListHero->Child(0)->Get<HeroTierComp>()->Selected());

    Card(tab, 1).OnClickedRemoveHeroes();
    Loop::Run(0.3);
    EXPECT_TRUE(SubFormations::IsSaved(1)) << "it asks first";
    Question().OnBtnClick(0);
    ASSERT_TRUE(Wait([&] { return !SubFormations::IsSaved(1); }));
    EXPECT_EQ(Card(tab, 0).txtPowerRating->GetText(), TeamSetup()->txtPlayerPowerRating->GetText());

    const auto campaignTeam = [&] { return Me().Data.KeyFormation.camp->l.Count(); };
    Leave(false);
    EXPECT_EQ(SubFormations::Team(0).Count(), 1);
    EXPECT_EQ(static_cast<size_t>(campaignTeam()), before) << "the changes are given up";
    Tap(&Menu()->btnStartBattle->Owner());
    Loop::Run(0.3);
    Tap(&TeamSetup()->toggleFormation->Owner());
    Loop::Run(0.1);
    Card(TeamSetup()->formationTab, 0).OnSelectFormation();
    Loop::Run(0.1);
    Leave(true);
    EXPECT_EQ(campaignTeam(), 1) << "and saved when the player wants that";
}

TEST_F(SavedTeamsTest, TapsOnTheBenchFillAndEmptyTheBoard) {
    constexpr int kUndead = 4;
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 605;
        int level = 10;
        for (const char* hero : {"hero_Ares", "hero_Odin", "hero_Lynn", "hero_Turk", "hero_Midu",
                                 "hero_Talon", "hero_Keepy", "hero_Dusk", "hero_Farah"})
            player.AddItem(hero).SetInt("lv", level++);
    });
    Loop::Run(1.5);
    OpenTeam(GameMode::TOWER);
    const PopupSetupTeam& dialog = *TeamSetup();
    const UISetupHero& bench = *dialog.uISetupHero;
    const auto names = [&] {  // with a star for a hero who is in the team
        std::string all;
        for (const auto& tile : bench.heroContent->GetAllInChildren<HeroTierComp>())
            if (tile->Owner().IsActive()) all += tile->config->name + (tile->Selected() ? "* " : " ");
        return all;
    };
    const auto power = [&] { return std::stoi(std::string(dialog.txtPlayerPowerRating->GetText())); };
    EXPECT_EQ(names(), "Durin* Kha* Farah Dusk Keepy Talon Midu Turk Lynn Odin Ares ");
    EXPECT_FALSE(bench.heroContent->GetInChildren<HeroTierComp>()->EnableStatusBar()) << "no wounds remain";
    const int before = power();
    TapHero(2);
    EXPECT_EQ(names(), "Durin* Kha* Farah* Dusk Keepy Talon Midu Turk Lynn Odin Ares ");
    const BattleHeroInfo farah = Me().GetBattleHeroInfo(*Item("hero_Farah"));
    EXPECT_EQ(power(), before + GameFormula::GetHeroPowerRating(farah));
    TapHero(2);
    EXPECT_EQ(power(), before);
    for (int place = 2; place < 7; ++place) TapHero(place);
    EXPECT_EQ(OnBoard(), 7u);
    Vector2 crowded{0};  // a hero's feet, with another hero in front of them
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!unit || !unit->IsPlayer()) continue;
        const auto seen = [&](Vector3 part) {
            part += unit->Character()->Position();
            return FlatFigure::ScreenPointAbove(part, Camera::Main().Get())->place;
        };
        const auto touched = BoxCollider::At(seen(kUp + 0.5f * kRight));
        ASSERT_FALSE(touched.empty());
        EXPECT_EQ(touched[0].collider->Owner().name, unit->Owner().name) << "the hero who is seen there";
        if (BoxCollider::At(seen({})).size() > 1) crowded = seen({});
    }
    TapHero(7);
    EXPECT_EQ(OnBoard(), 7u);
    EXPECT_TRUE(IsTold("UI_MAX_HERO"));

    bench.raceContent->Child(kUndead)->GetInChildren<Button>()->Click();
    EXPECT_EQ(names(), "Dusk* ");
    bench.classContent->Child(0)->GetInChildren<Button>()->Click();
    EXPECT_EQ(names(), "Keepy* Talon* ") << "the new filter replaces the other";
    bench.classContent->Child(0)->GetInChildren<Button>()->Click();

    UIManager::Instance().HideDialog(UIDialogName::PopupPersonalOffer);  // it comes at this stage
    Loop::Run(0.5);
    Tap(crowded);
    Tap(crowded);
    Loop::Run(0.1);
    EXPECT_EQ(OnBoard(), 6u) << "a double tap takes off one hero";

    dialog.btnClearFormation->Click();
    EXPECT_TRUE(dialog.pnlConfirmClearHeroes->IsActive());
    EXPECT_EQ(OnBoard(), 6u);
    TapTwice(dialog.pnlConfirmClearHeroes, "Clear");
    Loop::Run(0.1);
    EXPECT_EQ(OnBoard(), 0u);
    EXPECT_EQ(power(), 0);
    EXPECT_EQ(names(), "Farah Dusk Keepy Talon Midu Turk Lynn Odin Ares Durin Kha ");
    dialog.btnFight->Click();
    EXPECT_TRUE(IsTold("UI_FORMATION_EMPTY"));
    TapHero(1);
    Leave(true);
    const auto& saved = Me().Data.KeyFormation.tower->l;
    ASSERT_EQ(saved.Count(), 1);
    EXPECT_EQ(saved.begin()->second, Item("hero_Dusk")->ItemInstanceId);
}

TEST_F(SavedTeamsTest, ADraggedHeroTakesAFreePlaceOrTradesPlaces) {
    Loop::Run(1.5);
    OpenTeam(GameMode::TOWER);
    ASSERT_TRUE(Wait([] { return !UIManager::Instance().IsShowingLoading(); }));
    const auto team = [&] {
        std::map<int, int> heroes;
        for (const auto& [slot, hero] : TeamSetup()->Setup().Team()) heroes[slot] = hero.id;
        return heroes;
    };
    const auto drag = [](int from, int to) {
        const auto place = [](int slot) {
            const Vector3 cell =
                BoardGeometryHexagon::KPointFromGrid(ChessBoardHexagon::PLAYER_FORMATION[slot]);
            return Vector2(Camera::Main()->WorldToScreen(cell + Vector3{0, 0.1f, 0}));
        };
        for (const auto& [phase, at] : {std::pair{Touch::Phase::Began, place(from)},
                                        {Touch::Phase::Moved, (place(from) + place(to)) * 0.5f},
                                        {Touch::Phase::Moved, place(to)},
                                        {Touch::Phase::Ended, place(to)}}) {
            Input::FeedTouch(0, phase, at);
            Loop::Run(0.1);
        }
    };
    ASSERT_EQ(team(), (std::map<int, int>{{0, 1}, {1, 2}}));
    drag(0, 1);
    EXPECT_EQ(team(), (std::map<int, int>{{0, 2}, {1, 1}}));
    drag(1, 4);
    EXPECT_EQ(team(), (std::map<int, int>{{0, 2}, {4, 1}}));
    Leave(true);
    EXPECT_EQ(Me().Data.KeyFormation.tower->l, (Map<int, Text>{{0, Item("hero_Kha")->ItemInstanceId},
                                                               {4, Item("hero_Durin")->ItemInstanceId}}));
}

TEST_F(SavedTeamsTest, ACutWhileATeamMovesUpLosesNone) {
    Loop::Run(1.5);
    Change([](StoredPlayer& player) {
        for (const auto& [place, hero] : {std::pair{SyncEntityName::SUB_FORMATION_1, "hero_Odin"},
                                          {SyncEntityName::SUB_FORMATION_2, "hero_Ares"}})
            player.Edit<SubFormation>(place, [&](auto& saved) {
                saved.l = {{0, player.AddItem(hero).ItemInstanceId}};
                saved.name = hero;
            });
    });
    const Formation first = SubFormations::Team(0), second = SubFormations::Team(1);
    ASSERT_TRUE(SubFormations::MoveUp(1, [](bool) {}));
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    while (kept.Section<SubFormation>(SyncEntityName::SUB_FORMATION_1).name != "hero_Ares")
        backend->Update(std::chrono::milliseconds(1));  // the server gets half of it
    CutTheConnection();
    const Ref<UIBattleTab> before = Menu();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return !before && IsWelcome(); }));
    EXPECT_TRUE(SubFormations::IsSame(SubFormations::Team(0), second));
    EXPECT_TRUE(SubFormations::IsSame(SubFormations::Team(1), first));
    EXPECT_EQ(SubFormations::NameOf(1), "hero_Odin");
}

TEST_F(SavedTeamsTest, ACutWhileATeamMovesToAnEmptyPlaceLosesNone) {
    Loop::Run(1.5);
    Change([](StoredPlayer& player) {
        const Text hero = player.AddItem("hero_Odin").ItemInstanceId;
        player.Edit<SubFormation>(SyncEntityName::SUB_FORMATION_2, [&](auto& saved) {
            saved.l = {{0, hero}};
        });
    });
    const Formation team = SubFormations::Team(1);
    std::optional<bool> hasMoved;
    ASSERT_TRUE(SubFormations::MoveUp(1, [&](bool isMoved) { hasMoved = isMoved; }));
    ASSERT_TRUE(Until([&] { return SubFormations::IsSame(SubFormations::Team(0), team); },
                      [] { Loop::Frame(0.02); }));
    CutTheConnection();  // before the second answer
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return hasMoved.has_value(); }));
    EXPECT_TRUE(SubFormations::Has(team));
}

// The rewards of the lost sigils depend on the team that the server has saved.
TEST_F(SavedTeamsTest, ModesThatShareATeamShowItAsItIsSaved) {
    Loop::Run(1.5);
    for (const auto& [mode, other] : {std::pair{GameMode::EVENT_LOST_SIGIL, GameMode::LUNAR_BOSS},
                                      {GameMode::ARENA, GameMode::FRIENDLY_BATTLE}}) {
        SCOPED_TRACE(ToString(other));
        OpenTeam(other);
        TapHero(0);
        const std::set<int> saved = Team();
        Leave(true);
        OpenTeam(mode);
        EXPECT_EQ(Team(), saved);
        TeamSetup()->OnClickedBack();
        ASSERT_TRUE(Wait([&] { return !TeamSetup(); })) << "nothing has changed";

        OpenTeam(other);
        TapHero(0);
        EXPECT_NE(Team(), saved);
        Leave(false);
        OpenTeam(mode);
        EXPECT_EQ(Team(), saved) << "the changes were given up";
        TeamSetup()->OnClickedBack();
        ASSERT_TRUE(Wait([&] { return !TeamSetup(); }));
    }
}

TEST_F(SavedTeamsTest, ALateAnswerGivesUpNoLaterChange) {
    Loop::Run(1.5);
    OpenTeam(GameMode::LUNAR_BOSS);
    TapHero(0);
    TeamSetup()->OnClickedBack();
    Change([&](StoredPlayer&) {  // the server can't answer meanwhile
        Question().OnBtnClick(0);
        TapHero(1);
    });
    Loop::Run(0.5);
    EXPECT_TRUE(TeamSetup());
}

TEST_F(SavedTeamsTest, AHeroFightsInOnlyOneTeamOfAStage) {
    std::vector<Text> ids;
    Change([&](StoredPlayer& player) {
        player.statistics["stage"] = 3104;
        auto saved = player.Section<CampaignFormation>();
        for (const char* hero : {"hero_Kha", "hero_Ares", "hero_Odin"}) {
            ids.push_back(
                (player.FindItem(hero) ? *player.FindItem(hero) : player.AddItem(hero)).ItemInstanceId);
            saved.lt[saved.lt.Count()] =
                std::make_shared<ListTeamCampaign>(ListTeamCampaign{{{0, ids.back()}}});
        }
        player.SetSection(saved);
    });
    Loop::Run(1.5);
    OpenTeam(GameMode::CAMPAIGN);
    TeamSetup()->OnClickedConfirmClear();
    Loop::Run(0.1);
    // The hero of the second team joins the first.
    for (const auto& tile : TeamSetup()->uISetupHero->heroContent->GetAllInChildren<HeroTierComp>())
        if (tile->heroInstanceId() == ids[1]) {
            tile->OnClick(*tile);
            break;
        }
    Loop::Run(0.1);
    const std::set<int> winners = Team();
    ASSERT_EQ(winners.size(), 1u);
    TeamSetup()->btnFight->Click();
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->Decide(BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result() && Result()->state == DialogState::Shown; }));
    EXPECT_EQ(Result()->txt_result_info->GetText(), "Teams still to beat: 2");
    Result()->OnClickBackGround();
    ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; }));
    EXPECT_EQ(GameManager::instance->setup.team, 1);
    EXPECT_EQ(Team(), std::set<int>()) << "the old teams are gone";

    // Nor does a save from elsewhere bring the hero back.
    Change([&](StoredPlayer& player) {
        player.Edit<CampaignFormation>([&](CampaignFormation& saved) {
            saved.lt[1] = std::make_shared<ListTeamCampaign>(ListTeamCampaign{{{0, ids[1]}, {1, ids[2]}}});
        });
    });
    TeamSetup()->Leave();
    ASSERT_TRUE(Wait([&] { return !TeamSetup(); }));
    OpenTeam(GameMode::CAMPAIGN);
    EXPECT_EQ(GameManager::instance->setup.team, 1);
    EXPECT_EQ(Team().size(), 1u);
    EXPECT_FALSE(Team().contains(*winners.begin()));
}

TEST_F(SavedTeamsTest, AnEmptyBoardDoesNotHideWhatHasChangedInOtherTeams) {
    Loop::Run(1.5);
    OpenTeam(GameMode::TOURNAMENT);
    TapHero(0);
    TeamSetup()->OnClickedChooseTeam(1);
    Loop::Run(0.1);
    ASSERT_EQ(OnBoard(), 0u);
    TeamSetup()->OnClickedBack();
    ASSERT_TRUE(Question().isShown());
    Question().OnBtnClick(0);
    Loop::Run(0.5);
    ASSERT_TRUE(TeamSetup()) << "this team can't be saved yet";
    TeamSetup()->OnClickedChooseTeam(0);
    Loop::Run(0.1);
    EXPECT_EQ(OnBoard(), 1u);
    Leave(true);
    EXPECT_EQ(Me().Data.KeyFormation.tournament->atkTeam[0].Count(), 1);
}

TEST_F(SavedTeamsTest, ATeamOfTheFallenDoesNotTakeThePlaceOfTheLiving) {
    const int odin = GameConfigManager::configHero->GetConfigRecordByCatalogId("hero_Odin")->id;
    Change([&](StoredPlayer& player) {
        const Text id = player.AddItem("hero_Odin").ItemInstanceId;
        player.Edit<SubFormation>(SyncEntityName::SUB_FORMATION_1, [&](auto& saved) { saved.l = {{0, id}}; });
        player.Edit<DungeonMode>([&](auto& run) {
            run.listHeroes = {std::make_shared<BattleHeroInfo>(
                BattleHeroInfo{.id = odin, .instanceId = id, .status = HeroStatus::DIED})};
        });
    });
    Loop::Run(1.5);
    OpenTeam(GameMode::DUNGEON);
    const std::set<int> team = Team();
    ASSERT_FALSE(team.empty());
    Tap(&TeamSetup()->toggleFormation->Owner());
    Loop::Run(0.1);
    ASSERT_EQ(Card(TeamSetup()->formationTab, 0).listHeroSetup.size(), 1u);
    Card(TeamSetup()->formationTab, 0).OnSelectFormation();
    Loop::Run(0.1);
    EXPECT_EQ(Team(), team);
}

TEST_F(SavedTeamsTest, TheFirstFightElsewhereBeginsWithTheTeamOfTheCampaign) {
    Loop::Run(1.5);
    const auto open = [](GameMode mode) {
        PopupSetupTeam::Open({.gameMode = mode});
        Loop::Run(0.3);
    };
    for (const GameMode mode : {GameMode::NAGA_BOSS, GameMode::DUNGEON, GameMode::TOWER}) {
        open(mode);
        EXPECT_GT(OnBoard(), 0u);
        EXPECT_EQ(OnBoard(), Me().Data.KeyFormation.camp->l.size());
        TeamSetup()->OnClickedBack();
        EXPECT_TRUE(Wait([&] { return !TeamSetup(); })) << "the player has changed nothing to be asked about";
    }

    open(GameMode::TOWER);
    TeamSetup()->OnClickedBattle();
    EXPECT_TRUE(Wait([&] {
        const auto& saved = Me().Data.KeyFormation.tower;
        return saved && !saved->l.empty();
    })) << "the server sends those into the fight whom it knows";
}

TEST_F(SavedTeamsTest, TheSettingsOfASavedTeamMoveNameAndClearIt) {
    Change([](StoredPlayer& player) {
        const auto save = [&](int place, const char* name, std::vector<const char*> heroes) {
            player.Edit<SubFormation>(place, [&](auto& saved) {
                for (const char* hero : heroes)
                    saved.l[static_cast<int>(saved.l.size())] = player.AddItem(hero).ItemInstanceId;
                saved.name = name;
            });
        };
        save(SyncEntityName::SUB_FORMATION_1, "Bosses", {"hero_Odin"});
        save(SyncEntityName::SUB_FORMATION_2, "Arena", {"hero_Ares", "hero_Lynn"});
        save(SyncEntityName::SUB_FORMATION_3, "", {"hero_Turk"});
    });
    Loop::Run(1.5);
    const Ref<FormationTab> page = Page();
    const auto shown = [&] {
        std::string teams;
        for (int i = 0; i < 3; ++i) {
            teams += std::string(Card(page, i).txtTitle->GetText()) + ":";
            for (const auto& tile : Card(page, i).contentListHero->GetAllInChildren<HeroTierComp>())
                if (!tile->Empty()) teams += " " + tile->config->name;
            teams += i < 2 ? ", " : "";
        }
        return teams;
    };
    const auto choose = [&](int card, const char* action) {
        Card(page, card).btnSetting->Click();
        EXPECT_TRUE(Card(page, card).pnlSettings->IsShown());
        TapTwice(Card(page, card).pnlSettings, action);
        Loop::Run(0.3);
    };
    EXPECT_EQ(shown(), "Bosses: Odin, Arena: Ares Lynn, Team 3: Turk");
    Card(page, 0).btnSetting->Click();
    EXPECT_FALSE(Card(page, 0).btnMoveUp->Owner().IsShown()) << "it is at the top";
    choose(1, "btnMoveUp");
    ASSERT_TRUE(Wait([&] { return shown() == "Arena: Ares Lynn, Bosses: Odin, Team 3: Turk"; })) << shown();
    EXPECT_FALSE(Card(page, 1).pnlSettings->IsShown());

    choose(2, "Rename");
    auto& dialog = *Front<PopupChangeSubFormationName>();
    dialog.inputField->SetText("Towers");
    TapTwice(&dialog.Owner(), "OnClickedConfirm");
    ASSERT_TRUE(HasClosed(dialog));
    for (const int answer : {1, 0}) {
        EXPECT_EQ(shown(), "Arena: Ares Lynn, Bosses: Odin, Towers: Turk");
        Card(page, 1).OnClickedRemoveHeroes();
        EXPECT_EQ(Question().contentMessage->GetText(), Translate("UI_ASK_CLEAR_FORMATION", "Bosses"));
        Question().OnBtnClick(answer);
        Loop::Run(0.3);
    }
    EXPECT_TRUE(Wait([&] { return shown() == "Arena: Ares Lynn, Team 2:, Towers: Turk"; })) << shown();
    EXPECT_FALSE(Card(page, 1).btnSetting->Owner().IsShown()) << "nothing is left to be cleared";
    const auto saved = [&](int place) {
        return backend->Game().Players().Find(Me().PlayerId)->Section<SubFormation>(place);
    };
    EXPECT_EQ(saved(SyncEntityName::SUB_FORMATION_1).name, "Arena");
    EXPECT_TRUE(saved(SyncEntityName::SUB_FORMATION_2).l.empty());
    EXPECT_EQ(saved(SyncEntityName::SUB_FORMATION_3).name, "Towers");
}

TEST_F(SavedTeamsTest, AHeroFightsInOneOfThreeTeams) {
    Loop::Run(1.5);
    OpenTeam(GameMode::TOURNAMENT);
    const PopupSetupTeam& dialog = *TeamSetup();
    const auto tabs = [&] {
        std::string all;
        for (const auto& tab : dialog.pnlTeams->GetAllInChildren<SetupTeamTab>())
            all += (tab->Mark->IsShown() ? "[" : "") + std::string(tab->txtTeam->GetText()) +
                   (tab->Mark->IsShown() ? "] " : " ");
        return all;
    };
    const auto hero = [&](int place) {
        return dialog.uISetupHero->heroContent->Child(place)->Get<HeroTierComp>();
    };
    TapHero(0);
    EXPECT_EQ(tabs(), "[Team 1 (1)] Team 2 (0) Team 3 (0) ");
    const Text busy = hero(0)->heroInstanceId();
    EXPECT_TRUE(hero(0)->Selected());
    EXPECT_FALSE(hero(0)->imgAvatar->GetMaterial());
    EXPECT_FALSE(dialog.btnFight->Owner().IsShown());
    dialog.btnNextTeam->Click();
    Loop::Run(0.3);
    EXPECT_EQ(tabs(), "Team 1 (1) [Team 2 (0)] Team 3 (0) ");
    EXPECT_EQ(dialog.txtPlayerPowerRating->GetText(), "0");
    ASSERT_EQ(hero(0)->heroInstanceId(), busy);
    EXPECT_TRUE(hero(0)->Blocked());
    EXPECT_TRUE(hero(0)->imgAvatar->GetMaterial()) << "grey";
    EXPECT_FALSE(hero(1)->imgAvatar->GetMaterial());
    TapHero(0);
    EXPECT_TRUE(IsTold(Translate("UI_HERO_FIGHTS_IN_TEAM", 1)));
    EXPECT_EQ(OnBoard(), 0u);
    dialog.btnNextTeam->Click();
    Loop::Run(0.3);
    EXPECT_FALSE(dialog.btnNextTeam->Owner().IsShown());
    EXPECT_TRUE(dialog.btnSave->Owner().IsShown()) << "after the last team";
    dialog.btnSave->Click();
    EXPECT_TRUE(IsTold("UI_DEFENSE_TEAM_CAN_NOT_BE_EMPTY"));
}

TEST_F(SavedTeamsTest, ASynergyOfTheTeamExplainsItself) {
    Change([](StoredPlayer& player) {
        for (const char* hero : {"hero_Lynn", "hero_Turk", "hero_Odin"}) player.AddItem(hero);
    });
    Loop::Run(1.5);
    OpenTeam(GameMode::TOWER);
    const auto synergies = [&] {  // with the number of heroes
        std::string all;
        for (const auto& row :
             TeamSetup()->uISetupHero->raceActiveContent->GetAllInChildren<RaceActiveComp>())
            all += row->confBuff->id + std::string(row->txtCountRaceActive->GetText()) + " ";
        return all;
    };
    EXPECT_EQ(synergies(), "");
    for (int place = 2; place < 5; ++place) TapHero(place);
    EXPECT_EQ(synergies(), "Human3 God1 Warrior2 Ranger2 ");
    auto& marks = *TeamSetup()->uISetupHero->raceActiveContent->GetInChildren<RaceActiveComp>();
    std::string steps;
    for (const auto& mark : marks.contentNodeActive->GetAllInChildren<Image>())
        steps += mark->GetColor().r == 1 ? "+" : "-";
    EXPECT_EQ(steps, "+--") << "golden if it is reached";
    marks.OnClickedShowInfo();
    Loop::Run(0.3);
    const PopupBuffRace& dialog = *Front<PopupBuffRace>();
    EXPECT_EQ(dialog.txtTitle->GetText(), Translate("BuffDescription/TITLE_BUFF_RACE_HUMAN"));
    std::string reached;
    for (const auto& step : dialog.pnlSteps->GetAllInChildren<Label>())
        reached += step->GetColor().r == Theme::ColorOf("grown").r ? "+" : "-";
    EXPECT_EQ(reached, "+--");
    const auto portraits = dialog.pnlHeroes->GetAllInChildren<Image>();
    ASSERT_GT(portraits.size(), 4u);
    for (size_t i = 0; i < 4; ++i)
        EXPECT_EQ(portraits[i]->GetMaterial() != nullptr, i == 3)
            << "only the three on the board have colours";
}

}  // namespace talvenor::backend
