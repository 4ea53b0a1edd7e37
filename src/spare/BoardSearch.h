#pragma once

#include <compare>
#include <string_view>
#include <vector>

#include "battle/board/ChessBoardHexagon.h"

/// Further ways to find cells and units on the board, and to put units there. The game itself doesn't need
/// them.
namespace talvenor::BoardSearch {

using Unit = Ref<BaseCharacter>;
using Units = std::vector<Unit>;

// --- Cells
bool IsFreeGridWithChess(const ChessBoardHexagon& board, Vector2Int cell);
bool IsPiecePlayerOwned(const ChessBoardHexagon& board, Vector2Int cell, std::string_view tag);
/// Returns the nearest free cell, or `centre` if there is none nearby.
Vector2Int FindEmptySquaresSurround(const ChessBoardHexagon& board, Vector2Int centre);
std::vector<Vector2Int> GetFreeGridAroundTarget(const ChessBoardHexagon& board, Vector2Int target, int range);
ChessPiece* FindRandomEmptySquareOnMyField(const ChessBoardHexagon& board, bool isPlayerField);
ChessPiece* FindEmptySquareOnEdge(const ChessBoardHexagon& board);
ChessPiece* FindARandomSquareInRadius(const ChessBoardHexagon& board, Vector2Int centre, float radius);
/// Returns the cells with a unit in the square around a cell, except the one in the middle.
Cells FindPieceHadChess(const ChessBoardHexagon& board, Vector2Int centre, int range);
/// Returns the cell farthest from `from`, after leaving out the `far` farthest ones.
ChessPiece* FindFarSquare(Cells squares, Vector2Int from, int far);
/// Chooses the middle for an area attack on a random enemy, moved inwards so that less of it misses the
/// board.
ChessPiece* FindSquareRelateAOE(const ChessBoardHexagon& board, BaseCharacter& finder, float radius);
bool IsThereAnyPath(const ChessBoardHexagon::Map& map, Vector2Int from, Vector2Int to, int range,
                    int& pathLength);

// --- Places
/// Returns a cell's place on a flat board whose first cell is at the origin.
Vector2 PosByGrid(const ChessBoardHexagon& board, Vector2Int cell);
bool IsInsideCircle(const ChessBoardHexagon& board, Vector2Int cell, Vector2 centre, float radius);
/// Moves cells of odd rows one column to the left, because these rows begin half a cell further left.
constexpr Vector2Int NormalizeHexagonGrid(Vector2Int cell) {
    return cell.y > 0 && cell.y % 2 == 1 ? Vector2Int{cell.x - 1, cell.y} : cell;
}
/// Farther returns whether `a` is at least as far away as `b`. FartherHex compares both distances in steps.
bool Farther(const IEntity& me, const IEntity& a, const IEntity& b);
std::strong_ordering FartherHex(const IEntity& me, const IEntity& a, const IEntity& b);
/// Returns whether `a` comes before `b` in columns or rows. In a battle, this is always false for the
/// player's side.
bool Farther(const IEntity& me, Vector2Int a, Vector2Int b);
/// In a battle, does the same for the cells at these places. Otherwise returns whether `a` is farther away.
bool Farther(const IEntity& me, Vector3 a, Vector3 b);
/// Returns true if two upright boxes touch. Each reaches (size + `offSet`) * factor from its centre.
bool AABBCollision(Vector2 centerA, Vector2 sizeA, Vector2 centerB, Vector2 sizeB, Vector2 offSet,
                   float factorA, float factorB);

// --- Units
Units FindAlliesInCircle(const ChessBoardHexagon& board, Vector2Int centre, float radius,
                         BaseCharacter& unit);
Units FindEnemiesInCircle(const ChessBoardHexagon& board, Vector2Int centre, float radius, int teamId);
Unit FindRandomFriend(const ChessBoardHexagon& board, BaseCharacter& unit);
Unit FindARandomEnemy(const ChessBoardHexagon& board, BaseCharacter& unit);
Unit FindARandomEnemyExcept(const ChessBoardHexagon& board, BaseCharacter& unit, const Unit& except);
Unit FindRandomEnemyInCircle(const ChessBoardHexagon& board, Vector2Int centre, float radius, int teamId);
Unit FindARandomEnemyInRadius(const ChessBoardHexagon& board, Vector3 worldPos, float radius,
                              BaseCharacter& finder);
/// Searches around `except`, but never returns this unit.
Unit FindARandomEnemyInRangeExcept(const ChessBoardHexagon& board, BaseCharacter& finder,
                                   BaseCharacter& except, float radius);
Unit FindRandomEnemyInAttackRange(const ChessBoardHexagon& board, BaseCharacter& unit);

// --- Putting units on the board
void SpawnHeroToBoard(ChessBoardHexagon& board, const Ref<SceneObject>& unit, Vector2Int cell,
                      std::string_view tag);
/// Puts each unit on a random free cell of its side. Leaves out units for which it finds none.
void SpawnEnemyRandomToBoard(ChessBoardHexagon& board, const std::vector<Ref<SceneObject>>& units);
void SpawnPlayerRandomToBoard(ChessBoardHexagon& board, const std::vector<Ref<SceneObject>>& units);

}  // namespace talvenor::BoardSearch
