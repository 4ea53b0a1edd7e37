#include <gtest/gtest.h>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessFindPath.h"
#include "battle/board/ChessManager.h"
#include "engine/Loop.h"
#include "engine/scene/SceneObject.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigArena.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameFormula.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Cell = Vector2Int;

TEST(Board, EveryCellIsFoundAgainFromItsPoint) {
    Battle battle({}, {});
    for (int column = 0; column < ChessBoardHexagon::COLUMN; ++column)
        for (int row = 0; row < ChessBoardHexagon::ROW; ++row) {
            const Cell cell{column, row};
            const Vector3 point = BoardGeometryHexagon::KPointFromGrid(cell);
            EXPECT_EQ(BoardGeometryHexagon::KGridFromPoint(point), cell) << column << "," << row;
            EXPECT_EQ(BoardGeometryHexagon::GridFromPoint(point), cell) << column << "," << row;
        }
    EXPECT_EQ(BoardGeometryHexagon::KGridFromPoint({40, 0, 0}), BoardGeometryHexagon::EMPTY_GRID);
}

TEST(Board, CellsWithoutRoomStayBlocked) {
    Battle battle({Dummy()}, {});
    ChessBoardHexagon& board = *battle.Game().chessBoard;
    board.SetPiece(&battle.Mine()->Owner(), {5, 2});
    board.ReleasePiece({5, 2});
    EXPECT_EQ(board.map[5][2], 1);
    EXPECT_FALSE(board.IsFreeGrid({5, 2})) << "whoever is thrown there stands beside the board";
    EXPECT_FALSE(board.SetPiece(&battle.Mine()->Owner(), {6, 3}));
    EXPECT_NE(battle.errors, "");
    battle.errors.clear();
}

TEST(BoardSet, LeavesWhoeverCameAfterTheUnit) {
    Battle battle({Dummy().At(1, 2), Dummy().At(3, 2)}, {Dummy()});
    const ChessBoardHexagon& board = *battle.Game().chessBoard;
    EXPECT_EQ(BoardSet::SetSurround(battle.Mine(1), {1, 2}), Cell(0, 2));
    BoardSet::Release(Cell(0, 2));
    BoardSet::Set(battle.Mine(1), {1, 2});
    battle.Mine(0)->ImDead();
    EXPECT_EQ(board.PieceAtGrid({1, 2}), Ref<SceneObject>(&battle.Mine(1)->Owner()));
}

TEST(ChessFindPath, GoesAroundOthersAndKnowsWhichWayComesFirst) {
    Battle battle({}, {});
    const struct {
        Cell from, to;
        std::vector<Cell> taken, path;
    } cases[] = {{{2, 2}, {4, 2}, {}, {{3, 2}, {4, 2}}},
                 {{2, 2}, {2, 4}, {}, {{3, 3}, {2, 4}}},
                 {{2, 3}, {2, 5}, {}, {{1, 4}, {2, 5}}},
                 {{2, 2}, {4, 3}, {{3, 3}, {3, 2}, {2, 3}}, {{3, 1}, {4, 1}, {4, 2}, {4, 3}}},
                 {{2, 2}, {2, 3}, {{2, 3}}, {{2, 3}}},
                 {{0, 0}, {4, 6}, {{1, 0}, {0, 1}, {1, 1}}, {}}};
    for (const auto& [from, to, taken, expected] : cases) {
        ChessBoardHexagon::Map map = battle.Game().chessBoard->map;
        for (Cell cell : taken) map[cell.x][cell.y] = 1;
        std::vector<Cell> path;
        ChessFindPath::FindPath(map, from, to, 1, path);
        EXPECT_EQ(path, expected) << ToString(from) << " to " << ToString(to);
    }
}

TEST(ChessManager, FindsUnitsThatTheBoardHasLost) {
    Battle battle({Dummy().At(1, 2)}, {Dummy()});
    ChessBoardHexagon& board = *battle.Game().chessBoard;
    BaseCharacter& unit = *battle.Mine();
    unit.SetPosition(BoardGeometryHexagon::KPointFromGrid({1, 0}));
    unit.SetGridPoint({1, 0});
    battle.Run(1.1f);
    EXPECT_EQ(board.GridForChessObj(&unit.Owner()), Cell(1, 0));
    EXPECT_TRUE(board.IsFreeGrid({1, 2}));
}

TEST(ChessManager, WeighsTheSides) {
    Battle battle({Hero("Kha"), Hero("Durin"), Hero("Kha")}, {Hero("Durin").Level(5)});
    const ChessManager& units = *battle.Game().heroesManager;
    int sum = 0;
    for (const BattleHeroInfo& hero : units.ListOnBoardToBattleHero(true))
        sum += GameFormula::GetHeroPowerRating(hero);
    EXPECT_GT(sum, 0);
    EXPECT_EQ(units.GetPlayerPowerRating(), sum);
    EXPECT_GT(units.GetEnemyPowerRating(), 0);
}

class ArenaTest : public testing::Test {
protected:
    ArenaTest() { SceneObject::Create("ArenaManager")->Add<ArenaManager>(); }
    static std::string Shown() {
        Loop::Run(0.1);
        std::string shown;
        for (const auto& [id, map] : ArenaManager::Instance()->maps)
            if (map->IsActive()) shown += GameConfigManager::configArena->GetConfigById(id)->name + " ";
        return shown;
    }
    Battle battle{{}, {}};
};

TEST_F(ArenaTest, FollowsTheModeThatATeamIsSetUpFor) {
    EXPECT_EQ(Shown(), "Meadow ");
    const struct {
        GameMode mode;
        Signal<GameMode> message;
        const char* arena;
    } cases[] = {{GameMode::DUNGEON, MessageType::OnShowPopupSetupTeam, "Dungeon "},
                 {GameMode::NAGA_BOSS, MessageType::OnShowPopupSetupTeam, "Lagoon "},
                 {GameMode::NAGA_BOSS, MessageType::OnReplayGame, "Colosseum "},
                 {GameMode::TOWER, MessageType::OnShowPopupSetupTeam, "ElfTower "},
                 {GameMode::MATRIX, MessageType::OnClosePopupSetupTeam, "ElfTower "},
                 {GameMode::TOWER, MessageType::OnClosePopupSetupTeam, "Meadow "}};
    GameManager::instance->setup.towerRace = TowerRace::Elf;
    for (const auto& [mode, message, arena] : cases) {
        Messages::Send(message, mode);
        EXPECT_EQ(Shown(), arena) << ToString(mode);
    }
}

TEST_F(ArenaTest, ALateMapDoesNotHideTheOneAskedForAfterIt) {
    Shown();
    ArenaManager& arena = *ArenaManager::Instance();
    arena.LoadMapByArenaId(ArenaManager::IDMapDungeon);
    arena.LoadMapByArenaId(ArenaManager::IDMapLunar);
    arena.LoadMapByArenaId(1);  // there already
    EXPECT_EQ(Shown(), "Meadow ");
    arena.LoadMapByArenaId(999);
    EXPECT_EQ(Shown(), "Meadow ");
    battle.errors.clear();
}

}  // namespace
}  // namespace talvenor
