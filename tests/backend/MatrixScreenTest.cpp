#include "OwnItemsTest.h"
#include "battle/board/ChessManager.h"
#include "battle/units/AIController.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Image.h"
#include "items/PopupReward.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/MatrixRules.h"
#include "modes/PopupAdventureCompleted.h"
#include "modes/dungeon/PopupChooseRune.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/PopupMatrixAdvanceBattle.h"
#include "modes/matrix/PopupMatrixGame.h"
#include "modes/matrix/PopupMatrixInteractTile.h"
#include "modes/matrix/PopupMatrixStageInfo.h"
#include "modes/matrix/TileMatrixComp.h"

namespace talvenor::backend {

using Game = MatrixGameManager;

/// Somebody on the first board of the matrix.
struct MatrixScreenTest : OwnItemsTest {
    const ConfigMatrixGameModeRecord& stage = *GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(1);

    /// Enters a floor on which something has happened already.
    void Enter(int floor, const std::function<void(MatrixMode&)>& happened) {
        Change([&](StoredPlayer& player) {
            player.statistics["stage"] = stage.unlockAt;
            player.Edit<MatrixMode>([&](auto& run) {
                run.InitMatrixStagexFloor(stage, floor);
                happened(run);
            });
        });
        Game::GetOrCreate().SendRequestInitMatrix(stage);
        ASSERT_TRUE(Wait([&] { return Front<PopupMatrixGame>(); }));
        Loop::Run(1.5);                                                      // it fades in
        UIManager::Instance().HideDialog(UIDialogName::PopupPersonalOffer);  // it comes at this stage
        Loop::Run(0.5);
    }
    MatrixBoard& Board() { return *Game::GetOrCreate().matrixBoard; }
    void TapTile(const Ref<TileMatrixComp>& tile) {
        Tap(Vector2(Camera::Find("MainCamera")->WorldToScreen(tile->GetTransform().Position())));
    }
    /// Taps on an enemy, and goes on to the set-up of a team against it.
    void Challenge(int enemy) {
        TapTile(Board().GetTile(enemy));
        ASSERT_TRUE(Wait([&] { return Front<PopupMatrixAdvanceBattle>(); }));
        Loop::Run(0.5);
        const auto& button = Front<PopupMatrixAdvanceBattle>()->btnAdvance->Owner();
        EXPECT_FALSE(button.GetInChildren<Graphic>()->GetMaterial()) << "the enemy is in reach";
        Tap(&Front<PopupMatrixAdvanceBattle>()->btnAdvance->Owner());
        ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    }
    /// Fights against the enemies who were challenged, and loses.
    void Lose() {
        Loop::Run(0.5);
        Tap(&TeamSetup()->btnFight->Owner());
        ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
        GameManager::instance->Decide(BattleResult::LOSE);
        ASSERT_TRUE(Wait([&] { return Result(); }));
    }
};

TEST_F(MatrixScreenTest, ATappedItemIsUsedAndATappedEnemyFought) {
    constexpr int kBomb = 32, kEnemy = 26;
    Enter(0, [&](MatrixMode& run) {
        run.GetCurrentMatrixFloor()->matrix.Cells()[kBomb] = EMatrixTile::SMALL_BOMB;
        MatrixRules::Open(run, stage, kEnemy);
    });
    TapTile(Board().GetTile(kBomb));
    ASSERT_TRUE(Wait([&] { return Front<PopupMatrixInteractTile>(); }));
    Loop::Run(0.5);
    Tap(&Front<PopupMatrixInteractTile>()->btnUse->Owner());
    Loop::Run(0.5);
    TapTile(Board().GetTile(kEnemy));
    EXPECT_TRUE(Wait([&] {
        return Game::PlayerMatrix()->GetListEnemiesByCurrentStageFloor(kEnemy)[0]->hpPercent < 0.7f;
    }));
    Challenge(kEnemy);
}

TEST_F(MatrixScreenTest, ImpatientTapsOnAnItemDoNotUseIt) {
    constexpr int kBomb = 32, kEnemy = 26;
    Enter(0, [&](MatrixMode& run) {
        run.GetCurrentMatrixFloor()->matrix.Cells()[kBomb] = EMatrixTile::SMALL_BOMB;
        MatrixRules::Open(run, stage, kEnemy);
    });
    const Vector2 bomb(
        Camera::Find("MainCamera")->WorldToScreen(Board().GetTile(kBomb)->GetTransform().Position()));
    Tap(bomb);
    ASSERT_TRUE(Wait([&] { return Front<PopupMatrixInteractTile>(); }));
    Loop::Run(0.5);
    auto& card = *Front<PopupMatrixInteractTile>();
    card.GetTransform().SetPosition(card.GetTransform().Position() +
                                    Vector3(bomb - MiddleOf(&card.btnUse->Owner()), 0));
    for (const double gap : kGaps) {
        card.CloseDialog();
        Play(1.5);
        TapThrice(bomb, gap);
        Play(0.5);
        EXPECT_EQ(Front<PopupMatrixInteractTile>(), &card) << gap;
    }
    TapThrice(bomb, 0.5);
    EXPECT_FALSE(Front<PopupMatrixInteractTile>()) << "now the player has seen the button";
}

TEST_F(MatrixScreenTest, TheRowOfFloorsShowsHowFarThePlayerIs) {
    Enter(1, [](MatrixMode&) {});
    const PopupMatrixGame& game = *Front<PopupMatrixGame>();
    EXPECT_TRUE(game.txtTitle->GetText().ends_with("Floor 2"));
    const auto signs = game.nodeFloorUIContent->GetAllInChildren<Image>();
    ASSERT_EQ(signs.size(), 4u);
    EXPECT_EQ(signs[0]->GetPicture()->Name(), "floor_completed");
    EXPECT_EQ(signs[1]->GetPicture()->Name(), "floor_current");
    EXPECT_EQ(signs[3]->GetPicture()->Name(), "floor_chest");
}

TEST_F(MatrixScreenTest, HeroesWhoAreNewToTheRunAreSeenAsWornOutAsTheyWillFight) {
    constexpr int kEnemy = 26;
    Enter(0, [&](MatrixMode& run) {
        MatrixRules::Open(run, stage, kEnemy);
        run.hpStatus = 0.6f;
    });
    Challenge(kEnemy);
    for (const auto& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit->IsPlayer())
            EXPECT_NEAR(unit->Character()->CurrentHp(), 0.6f * unit->Character()->MaxHP(), 1);
}

TEST_F(MatrixScreenTest, TheCannonIsFiredAtSomething) {
    constexpr int kCannon = 32;
    Enter(0, [&](MatrixMode& run) {
        auto& tiles = run.GetCurrentMatrixFloor()->matrix.Cells();
        std::ranges::fill(tiles, EMatrixTile::EMPTY);
        tiles[kCannon] = EMatrixTile::CANNON;
        run.listItemsCollected[0] = EMatrixTile::BULLET;
    });
    TapTile(Board().GetTile(kCannon));
    ASSERT_TRUE(Wait([&] { return Front<PopupMatrixInteractTile>(); }));
    EXPECT_TRUE(Front<PopupMatrixInteractTile>()->txtNoticeCantUse->Owner().IsActive());
    Game::PlayerFloor()->matrix.Cells()[kCannon - 6] = EMatrixTile::NORMAL_ENEMY;
    Front<PopupMatrixInteractTile>()->Shown();
    EXPECT_FALSE(Front<PopupMatrixInteractTile>()->txtNoticeCantUse->Owner().IsActive());
}

TEST_F(MatrixScreenTest, AnItemInUseCannotBeDiscarded) {
    Enter(0, [](MatrixMode& run) { run.listItemsCollected[0] = EMatrixTile::LIFE_POTION; });
    const Ref<SceneObject> slots = Front<PopupMatrixGame>()->listItems;
    for (int slot = 0; slot < slots->ChildCount(); ++slot)
        EXPECT_EQ(slots->Child(slot)->Child(0)->IsActive(), slot == 0) << slot;
    Tap(Front<PopupMatrixGame>()->listItems->Child(0));
    Loop::Run(0.5);
    const Ref<PopupMatrixInteractTile> item = Front<PopupMatrixInteractTile>();
    ASSERT_TRUE(item);
    EXPECT_TRUE(item->btnDiscard->Owner().IsActive());
    EXPECT_FALSE(item->btnCollect->Owner().IsActive()) << "the player has it already";
    Tap(&item->btnUse->Owner());
    Tap(&item->btnDiscard->Owner());
    ASSERT_TRUE(Wait([&] { return Game::PlayerMatrix()->listItemsCollected.empty(); }));
    EXPECT_FALSE(Question().isShown());
}

TEST_F(MatrixScreenTest, ABeatenEnemyStaysBeatenAfterAReconnect) {
    constexpr int kEnemy = 26;
    Enter(0, [&](MatrixMode& run) {
        MatrixRules::Open(run, stage, kEnemy);
        run.GetCurrentMatrixFloor()->tilesInfo[kEnemy]->listRunesId = {1, 2, 3};
    });
    Challenge(kEnemy);
    Loop::Run(0.5);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->Decide(BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection(); }));
    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupMatrixGame>(); }));
    Loop::Run(0.5);
    TapTile(Board().GetTile(kEnemy));
    EXPECT_TRUE(Wait([&] { return Front<PopupChooseRune>(); })) << "a rune is left behind";
}

/// When a team is saved, the server's record replaces the client's, and has the enemies as in the table.
TEST_F(MatrixScreenTest, EnemiesOfTheEventAreAsStrongAtTheNextTry) {
    constexpr int kEnemy = 26;
    Enter(0, [&](MatrixMode& run) { MatrixRules::Open(run, stage, kEnemy); });
    Game::IsEventMatrix = true;
    const int level = Game::EnemyOfEvent(*Board().GetTile(kEnemy)->confTileInfo()).level;
    const auto levels = [] {
        std::vector<int> all;
        for (const auto& unit : GameManager::instance->heroesManager->listHeroOnBoard)
            if (!unit->IsPlayer()) all.push_back(unit->Character()->level);
        return all;
    };
    Challenge(kEnemy);
    const std::vector<int> first = levels();
    EXPECT_EQ(first.at(0), level);
    Lose();
    for (const auto& enemy : Game::PlayerMatrix()->GetListEnemiesByCurrentStageFloor(kEnemy))
        enemy->level = level + 9;
    Result()->OnClickedTryAgain();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(levels(), first);
}

TEST_F(MatrixScreenTest, APlayerWhoHasLeftForTheMenuStaysThereAfterALostConnection) {
    constexpr int kEnemy = 26;
    Enter(0, [&](MatrixMode& run) { MatrixRules::Open(run, stage, kEnemy); });
    Challenge(kEnemy);
    Lose();
    Result()->OnSummonClicked();
    Loop::Run(1);
    LogInAgain();
    Loop::Run(2);
    EXPECT_FALSE(Front<PopupMatrixGame>());
}

/// A report that is sent again after a lost connection belongs to the floor where it happened.
TEST_F(MatrixScreenTest, ALateReportChangesNothingOnTheNextFloor) {
    Enter(0, [](MatrixMode&) {});
    APINetworkHandler& connection = *ServerAPINetwork::Instance().Handler();
    const auto tilesAfterReport = [&](int floor) {
        Game::GetOrCreate().SendRequestUpdateTileInfo();
        Game::GetOrCreate().FlushBoard();
        connection.Stop();  // the report arrives, but its answer is lost
        StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
        while (me.isOnline) backend->Update(std::chrono::milliseconds(1));
        backend->Game().Change(me, [&] {
            me.Edit<MatrixMode>([&](auto& run) {
                run.InitMatrixStagexFloor(stage, floor);
                run.GetCurrentMatrixFloor()->tilesInfo = kEmpty;
            });
        });
        for (const bool hasFocus : {false, true}) connection.OnApplicationFocusOrUnPause(hasFocus);
        EXPECT_TRUE(Wait([&] { return Me().IsValidConnection() && Front<PopupMatrixGame>(); }));
        return me.Section<MatrixMode>().GetCurrentMatrixFloor()->tilesInfo.Count();
    };
    EXPECT_GT(tilesAfterReport(0), 0) << "it comes again";
    EXPECT_EQ(tilesAfterReport(1), 0);
}

/// Once the player is on his way to the next floor, he can neither take a rune nor leave.
TEST_F(MatrixScreenTest, TheWayToTheNextFloorIsGoneToItsEnd) {
    constexpr int kRune = 26;
    Enter(0, [&](MatrixMode& run) {
        run.GetCurrentMatrixFloor()->OpenGate();
        run.GetCurrentMatrixFloor()->matrix.Cells()[kRune] = EMatrixTile::RUNE;
    });
    TapTile(Board().GetTile(stage.GetGateTile(0)));
    Answer("UI_CONFIRM");
    Front<PopupMatrixGame>()->CloseDialog();
    ASSERT_TRUE(Wait([&] {
        TapTile(Board().GetTile(kRune));
        return Game::PlayerMatrix()->CurrentFloorNumber() == 1;
    }));
    EXPECT_FALSE(Front<PopupChooseRune>());
    EXPECT_FALSE(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupMatrixStageInfo));
}

TEST_F(MatrixScreenTest, TheAdventureIsOverWithItsLastChest) {
    constexpr int kLastFloor = 3;
    Enter(kLastFloor, [](MatrixMode&) {});
    TapTile(Board().chestCrystal);
    Loop::Run(0.5);
    TapTile(Board().chestCrystal);  // it is already opening
    ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); }));
    EXPECT_FALSE(Question().isShown()) << Question().contentMessage->GetText();
    Front<PopupReward>()->CloseDialog();
    ASSERT_TRUE(Wait([&] { return Front<PopupAdventureCompleted>(); }));
    Loop::Run(0.5);
    Front<PopupAdventureCompleted>()->OnClickedContinue();
    EXPECT_TRUE(
        Wait([&] { return Front<PopupMatrixStageInfo>() && Game::PlayerMatrix()->CurrentStage() == 0; }));
    Enter(kLastFloor, [](MatrixMode&) {});
    EXPECT_TRUE(Front<PopupAdventureCompleted>()) << "the next adventure finds the chest empty";
}

}  // namespace talvenor::backend
