// What the tiles of the matrix board do by themselves, and to each other.

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/scene/Scenes.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/MatrixMode.h"
#include "modes/matrix/BoardSign.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/TileMatrixComp.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

using enum EMatrixTile;
using Game = MatrixGameManager;

/// A floor of one row that is seen from the start, on which each enemy tile holds two enemies. The last tile
/// is the gate.
struct MatrixTilesTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me;
    ConfigMatrixGameModeRecord stage;

    MatrixTilesTest() {
        GameConfigManager::LoadAll();
        me = std::make_shared<ClientDataPlayer>("me");
        SetPlayerMe(me);
    }

    void SetOut(std::vector<EMatrixTile> tiles) {
        tiles.push_back(GATE_CLOSED);
        const int count = static_cast<int>(tiles.size());
        ConfigMatrixFloor floor{.matrix = Grid<EMatrixTile>(1, count), .tilesOpened = Grid<bool>(1, count)};
        stage = {.stage = 1};
        stage.matrixParsed = {floor, {.floor = 1}};
        for (int i = 0; i < count; ++i) {
            stage.matrixParsed[0].matrix.Cells()[i] = tiles[i];
            stage.matrixParsed[0].tilesOpened.Cells()[i] = tiles[i] != EMPTY;
            ConfigMatrixTileInfo info{.index = i, .tile = tiles[i]};
            if (static_cast<int>(tiles[i]) >= 20 && static_cast<int>(tiles[i]) < 60)
                info.enemies = {{0, {.id = 1, .level = 5}}, {3, {.id = 2, .level = 5}}};
            stage.listTileInfo[0].push_back(info);
        }
        me->Data.KeyMatrix.matrix = std::make_shared<MatrixMode>();
        Run().InitMatrixStagexFloor(stage, 0);
        Board().SetActiveMatrixBoard(true);
        Board().SetupMatrixBoard(stage);
        Board().FinishSteps();
    }
    MatrixMode& Run() { return *me->Data.KeyMatrix.matrix; }
    static MatrixBoard& Board() { return *Game::GetOrCreate().matrixBoard; }
    MatrixTileInfo& Info(int tile) { return *Run().GetCurrentStageFloorTileInfo(tile); }
    EMatrixTile Kind(int tile) { return Run().GetCurrentMatrixFloor()->GetETileByIndex(tile); }
    float Hp(int tile) { return Info(tile).GetTotalHPPercent(); }
    float Boost(int tile) { return Info(tile).GetTotalBuffPercent(); }
    void Open(int times, EMatrixTile opened = EMPTY) {
        for (int i = 0; i < times; ++i)
            for (const auto& tile : Board().ListTileComp) tile->DoTriggerOnOpenTile(opened);
        Board().FinishSteps();
    }
    void Use(EMatrixTile item, int target) {
        Game::GetOrCreate().UseTileAbility(item, target, {});
        Board().FinishSteps();
    }
};

TEST_F(MatrixTilesTest, ABulletIsShownWhileItFlies) {
    SetOut({NORMAL_ENEMY, BULLET});
    Game::GetOrCreate().matrixBoard->Owner().Get<MatrixBoardVisualizer>()->PlayTileTriggerAbilityVFX(
        *Board().GetTile(1), *Board().GetTile(0), 1);
    const Ref<BoardSign> bullet = Scenes::Find<BoardSign>();
    ASSERT_TRUE(bullet);
    EXPECT_EQ(bullet->picture, "board_bullet");
}

TEST_F(MatrixTilesTest, ItemsHurtEnemiesAndBossesHalfAsMuch) {
    const struct {
        EMatrixTile item;
        float enemy, boss;
    } kItems[] = {{BULLET, 0.8f, 0.9f}, {SMALL_BOMB, 0.65f, 0.825f}};
    for (const auto& [item, enemy, boss] : kItems) {
        SetOut({NORMAL_ENEMY, BOSS, NORMAL_ENEMY});
        Use(item, 0);
        Use(item, 1);
        EXPECT_FLOAT_EQ(Hp(0), enemy) << ToString(item);
        EXPECT_FLOAT_EQ(Hp(1), boss) << ToString(item);
        EXPECT_FLOAT_EQ(Hp(2), 1);
    }
    SetOut({NORMAL_ENEMY, EMPTY, BOSS, EMPTY, EMPTY, NORMAL_ENEMY});
    Use(BOOMERANG, 0);
    EXPECT_FLOAT_EQ(Hp(0), 0.88f);
    EXPECT_FLOAT_EQ(Hp(2), 0.88f) << "the nearest other one, a boss";
    EXPECT_FLOAT_EQ(Hp(5), 0.64f);
}

TEST_F(MatrixTilesTest, ACannonHitsEverythingInItsWayAndOpensWhatIsHidden) {
    SetOut({EMPTY, NORMAL_ENEMY, CANNON, EMPTY, BOSS, EMPTY, NORMAL_ENEMY});
    EXPECT_EQ(Kind(3), UNKNOWN);
    Board().GetTile(2)->DoTriggerOnInteractItem(1);
    EXPECT_EQ(Kind(3), EMPTY) << "the floor changes at once, as on the server";
    EXPECT_FLOAT_EQ(Hp(4), 1) << "the shot is on its way";
    Loop::Run(2);
    EXPECT_FLOAT_EQ(Hp(4), 0.75f);
    EXPECT_FLOAT_EQ(Hp(6), 0.5f);
    EXPECT_FLOAT_EQ(Hp(1), 1) << "behind it";
    EXPECT_EQ(Kind(0), UNKNOWN);
}

TEST_F(MatrixTilesTest, EnemiesHelpEachOther) {
    SetOut({PRIEST, NORMAL_ENEMY});
    Use(SMALL_BOMB, 1);
    Open(2);
    EXPECT_FLOAT_EQ(Hp(1), 0.65f);
    Open(1);
    EXPECT_FLOAT_EQ(Hp(1), 0.8f) << "every third tile";

    SetOut({SHAMAN, NORMAL_ENEMY});
    Open(3);
    EXPECT_FLOAT_EQ(Boost(0), 0);
    EXPECT_FLOAT_EQ(Boost(1), 0.15f);
    Use(FREEZING_SPELL, 0);
    EXPECT_FLOAT_EQ(Boost(1), 0) << "what it gave goes with it";
    Open(3);
    EXPECT_FLOAT_EQ(Boost(1), 0) << "frozen for good";
    Board().SetupMatrixBoard(stage);
    Open(3);
    EXPECT_FLOAT_EQ(Boost(1), 0) << "also when the player comes back";

    SetOut({WEREWOLF, NORMAL_ENEMY, NORMAL_ENEMY, GHOUL});
    EXPECT_FLOAT_EQ(Boost(0), 0.45f);
    Open(1, NORMAL_ENEMY);
    EXPECT_FLOAT_EQ(Boost(0), 0.6f);
    Use(SMALL_BOMB, 3);
    Board().DoMatrixTileDefeatEnemySuccess(1);
    EXPECT_FLOAT_EQ(Boost(0), 0.45f);
    EXPECT_FLOAT_EQ(Hp(3), 0.95f);
    EXPECT_FLOAT_EQ(Boost(3), 0.15f);

    SetOut({WEREWOLF, SHAMAN, NORMAL_ENEMY, NORMAL_ENEMY});
    Open(3);
    EXPECT_FLOAT_EQ(Boost(0), 0.45f) << "more than the shaman gives";
    Use(FREEZING_SPELL, 1);
    EXPECT_FLOAT_EQ(Boost(0), 0.45f) << "and not the shaman's to take";

    SetOut({WEREWOLF, SHAMAN});
    Use(FREEZING_SPELL, 0);
    EXPECT_FLOAT_EQ(Boost(0), 0);
    Open(3);
    EXPECT_FLOAT_EQ(Boost(0), 0.15f) << "the shaman's, without a pack";
}

TEST_F(MatrixTilesTest, StrikesReachTheHeroesAfterEverySecondTile) {
    SetOut({VIGILANT_ENEMY, ALERTED_ENEMY});
    Run().listHeroes = {
        std::make_shared<BattleHeroInfo>(BattleHeroInfo{.instanceId = "strong"}),
        std::make_shared<BattleHeroInfo>(BattleHeroInfo{.instanceId = "weak", .hpPercent = 0.12f})};
    Open(1);
    EXPECT_FLOAT_EQ(Run().hpStatus, 1);
    EXPECT_EQ(Info(0).countdownProgress, 1);
    Open(1);
    EXPECT_FLOAT_EQ(Run().hpStatus, 0.85f);
    EXPECT_FLOAT_EQ(Run().listHeroes[0]->hpPercent, 0.85f);
    EXPECT_EQ(Run().listHeroes[1]->status, HeroStatus::DIED);
    Use(LIFE_POTION, -1);
    EXPECT_FLOAT_EQ(Run().listHeroes[0]->hpPercent, 0.95f);
    EXPECT_FLOAT_EQ(Run().listHeroes[1]->hpPercent, 0) << "the dead stay dead";
    Messages::Send(GameMatrixMessageType::OnTileResurrectPlayerHero, "weak");
    EXPECT_EQ(Run().listHeroes[1]->status, HeroStatus::ALIVE);
}

/// When a team is saved, the server's record replaces the client's, and has no heroes who offer to join.
TEST_F(MatrixTilesTest, LostHeroesAreStillThereAfterATeamWasSaved) {
    SetOut({SUPPORT_HERO});
    stage.listTileInfo[0][0].listHeroSupport = {{.id = 1}, {.id = 2}};
    Run().GetCurrentMatrixFloor()->tilesInfo = kEmpty;
    Board().GetTile(0)->OnChooseTile(true);
    EXPECT_EQ(Info(0).listHeroSupport.Count(), 2);
}

/// The bomber hits others once and not itself. Enemies that fall with it are gone before the gate counts
/// them.
TEST_F(MatrixTilesTest, OneBomberTakesTheLastEnemiesAlong) {
    SetOut({BOMBER, NORMAL_ENEMY, BOMBER, BOSS});
    for (const int tile : {1, 2})
        for (const auto& enemy : Info(tile).listEnemies) enemy->hpPercent = 0.1f;
    Board().DoMatrixTileDefeatEnemySuccess(0);
    EXPECT_EQ(Kind(1), EMPTY);
    EXPECT_EQ(Kind(2), EMPTY);
    EXPECT_FLOAT_EQ(Hp(3), 0.8f) << "hit by both";
    Board().FinishSteps();
    EXPECT_EQ(Kind(4), GATE_CLOSED);
    Board().DoMatrixTileDefeatEnemySuccess(3);
    Loop::Run(1);
    EXPECT_EQ(Kind(4), GATE_OPENED);
}

}  // namespace
}  // namespace talvenor
