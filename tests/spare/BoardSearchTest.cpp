#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "spare/BoardSearch.h"
#include "support/Battle.h"

namespace talvenor {

using Cell = Vector2Int;

TEST(BoardSearch, FindsCellsAndUnitsAroundAPlace) {
    Battle battle({Dummy().At(1, 2), Dummy().At(3, 2)}, {Dummy().At(1, 4), Dummy().At(4, 6)});
    ChessBoardHexagon& board = *battle.Game().chessBoard;
    BaseCharacter &me = *battle.Mine(), &near = *battle.Enemy(0), &far = *battle.Enemy(1);
    const Cells units = BoardSearch::FindPieceHadChess(board, {1, 2}, 2);
    EXPECT_EQ(units.Count(), 2) << "without who stands in the middle";
    EXPECT_EQ(ChessBoardHexagon::FindFarthestSquare(units, {0, 0})->GridPoint(), Cell(1, 4));
    EXPECT_EQ(BoardSearch::FindFarSquare(units, {0, 0}, 1)->GridPoint(), Cell(3, 2));
    EXPECT_EQ(ChessBoardHexagon::FindFarthestSquare({}, {0, 0}), nullptr);
    EXPECT_EQ(BoardSearch::FindRandomEnemyInCircle(board, {1, 2}, 2.9f, me.IdTeam()).Get(), &near);
    EXPECT_EQ(BoardSearch::FindARandomEnemyInRadius(board, far.Position(), 1, me).Get(), &far);
    EXPECT_FALSE(BoardSearch::FindARandomEnemyInRangeExcept(board, me, near, 2));
    far.ImDead();
    EXPECT_EQ(BoardSearch::FindSquareRelateAOE(board, me, 2)->GridPoint(), Cell(2, 4));

    const Ref<SceneObject> unit = SceneObject::Create("unit");
    BoardSearch::SpawnPlayerRandomToBoard(board, {unit});
    EXPECT_LT(board.GridForChessObj(unit).y, 3);
}

TEST(BoardSearch, ComparesPlaces) {
    Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 3)});
    const IEntity &mine = *battle.Mine(), &enemy = *battle.Enemy();
    EXPECT_TRUE(BoardSearch::Farther(enemy, Cell{1, 1}, Cell{1, 2}));
    EXPECT_FALSE(BoardSearch::Farther(mine, Cell{1, 1}, Cell{1, 2}));
    EXPECT_TRUE(BoardSearch::Farther(enemy, mine.Position(), enemy.Position()));
    const Vector2 size{1, 1}, none{0, 0};
    EXPECT_TRUE(BoardSearch::AABBCollision({0, 0}, size, {2, 2}, size, none, 1, 1));
    EXPECT_FALSE(BoardSearch::AABBCollision({0, 0}, size, {2, 2.1f}, size, none, 1, 1));
}

}  // namespace talvenor
