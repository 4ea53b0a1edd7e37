#pragma once

#include <algorithm>
#include <array>
#include <memory>
#include <string_view>
#include <vector>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessPiece.h"
#include "engine/scene/Component.h"

namespace talvenor {

class GameManager;
class Material;

/// The data of OnHeroMoveTo: the unit that holds the cell `to` walks there.
struct HeroMoveToInfo {
    Ref<SceneObject> moveObj;
    Vector2Int from, to;
};

/// An ordered list of cells. It never allocates, because it has room for the whole board.
class Cells {
public:
    void Add(ChessPiece* cell) { cells_[count_++] = cell; }
    int Count() const { return count_; }
    bool IsEmpty() const { return count_ == 0; }
    ChessPiece* operator[](int i) const { return cells_[i]; }
    ChessPiece** begin() { return cells_.data(); }
    ChessPiece** end() { return cells_.data() + count_; }
    ChessPiece* const* begin() const { return cells_.data(); }
    ChessPiece* const* end() const { return cells_.data() + count_; }
    /// Returns a random cell, chosen by the battle's random numbers. Null if the list is empty.
    ChessPiece* Random() const;
    template <class Test>
    Cells Where(Test&& test) const {
        Cells kept;
        for (ChessPiece* cell : *this)
            if (test(*cell)) kept.Add(cell);
        return kept;
    }

private:
    std::array<ChessPiece*, BoardGeometryHexagon::COLUMN * BoardGeometryHexagon::ROW> cells_;
    int count_ = 0;
};

/// The board of every battle: its cells, which of them are taken, and functions to find cells and units.
///
/// The code is in three files: ChessBoardHexagon.cpp (which unit stands where), ...Looks.cpp (how cells are
/// marked) and ...Search.cpp (finding cells and units). BoardSearch in src/spare has more search functions.
/// Loops over all cells go column by column, each from row 0 up.
class ChessBoardHexagon : public Component {
public:
    static constexpr int COLUMN = BoardGeometryHexagon::COLUMN;
    static constexpr int ROW = BoardGeometryHexagon::ROW;
    /// The cells of a team's formation, by slot; the first three are the front line.
    static constexpr std::array<Vector2Int, 7> ENEMY_FORMATION{
        {{3, 4}, {2, 4}, {1, 4}, {4, 5}, {3, 5}, {2, 5}, {1, 5}}};
    static constexpr std::array<Vector2Int, 7> PLAYER_FORMATION{
        {{1, 2}, {2, 2}, {3, 2}, {1, 1}, {2, 1}, {3, 1}, {4, 1}}};
    static const std::array<Vector2Int, 7>& FormationOf(bool isPlayer) {
        return isPlayer ? PLAYER_FORMATION : ENEMY_FORMATION;
    }
    static int FormationSlot(const std::array<Vector2Int, 7>& formation, Vector2Int cell);  // -1: none

    /// Has a 1 for each cell that is taken or blocked, and a 0 for each free cell.
    using Map = std::array<std::array<int, ROW>, COLUMN>;

    // With these measures, the centres of neighbouring cells are 2 units apart.
    float outerRadius = 0.8818536f;
    float innerRadius = 0;
    Vector2 cellSpacing{2, 1.7320508f};
    Vector2 cellSize{1, 0.8660254f};
    Vector2 offset{0, 0};

    /// The materials that mark a cell: by the tier of the hero on it, or as hidden. Null: the cell has its
    /// own colour.
    std::shared_ptr<Material> matNormal, matRare, matEpic, matLegendary, matImmortal, matUltimate, matHidden;
    bool IsHideMesh = true;     // the marks are only for setting up a team
    bool showDebugGUI = false;  // numbers on the cells

    Map map{};
    Ref<talvenor::GameManager> GameManager;

    void OnCreated() override;
    void InitOnStart(const Ref<talvenor::GameManager>& gameManager);
    void InitOnBattlePhase();
    void ResetMap();
    void Subscribe();
    void UnSubscribe();

    // --- Which unit stands where
    /// Puts a unit on a cell, even if the cell is taken. The cell that the unit stood on isn't freed. Returns
    /// false if the cell is off the board.
    bool SetPiece(const Ref<SceneObject>& unit, Vector2Int to);
    void ReleasePiece(Vector2Int cell);
    void ReleasePiece(int column, int row) { ReleasePiece({column, row}); }
    void ReleasePiece(const Ref<SceneObject>& unit) { ReleasePiece(GridForChessObj(unit)); }
    /// Frees the cell only if this unit stands on it.
    void ReleasePiece(const Ref<BaseCharacter>& unit, Vector2Int cell);
    void MoveHero(const HeroMoveToInfo& step);

    bool IsFreeGrid(Vector2Int cell) const;
    bool IsFreeGrid(int column, int row) const { return IsFreeGrid({column, row}); }
    bool IsPieceOnGridPoint(Vector2Int cell) const { return static_cast<bool>(GetPiece(cell).chessObj()); }
    Ref<SceneObject> PieceAtGrid(Vector2Int cell) const;
    ChessPiece& GetPiece(Vector2Int cell) const { return *pieces_[cell.x][cell.y]; }
    ChessPiece& operator[](Vector2Int cell) const { return GetPiece(cell); }
    Vector2Int GridForChessObj(const Ref<SceneObject>& unit) const;
    bool IsChessOnBoard(const Ref<SceneObject>& unit) const { return Is_::GridValid(GridForChessObj(unit)); }
    static bool IsGridEnemy(Vector2Int cell) { return cell.y >= ROW / 2; }
    static bool IsGridInBoard(Vector2Int cell) { return BoardGeometryHexagon::CheckValidGrid(cell); }

    void SetPlayerToBoard(const Ref<SceneObject>& unit, Vector2Int cell);
    Vector2Int FindRandomEmptyEnemyGrid() const;
    Vector2Int FindRandomEmptyPlayerGrid() const;

    // --- Marks (ChessBoardHexagonLooks.cpp)
    /// Marks a cell by the tier of the hero on it, or with the normal material if `useHighLight` is false.
    void SetPieceHighlight(ChessPiece& piece, bool useHighLight) const;
    void UnhighlightPiece(ChessPiece& piece) const;
    /// Calls SetPieceHighlight for all cells of both formations.
    void UpdateFormationHighLight(bool useHighlight) const;
    void ActiveFormationRenderer(bool active) const;
    /// Marks the enemy's cells as hidden, because the player must not see which units stand there.
    void UpdateHiddenHighlight() const;
    /// Gives a unit the size that it has on the board.
    static void ScaleObjOnBoard(const Ref<SceneObject>& unit);

    // --- Finding cells (ChessBoardHexagonSearch.cpp)
    /// Return all cells, or all free cells, within `range` steps of a cell, without that cell itself.
    Cells FindNeighborSquares(Vector2Int centre, int range) const;
    Cells FindEmptySquaresSurround(Vector2Int centre, int range) const;
    ChessPiece* SquareEmptyInRange(Vector2Int centre, int range) const;
    /// Returns a random free cell around `centre`, as near to it as possible.
    ChessPiece* FindRandomEmptySquareSurround(Vector2Int centre) const;
    /// Returns the free cell within range 7 that `isBefore` puts first, or `centre` if none is free.
    template <class Order>
    Vector2Int FindEmptySurround(Vector2Int centre, Order&& isBefore) const {
        const Cells free = FindEmptySquaresSurround(centre, 7);
        ChessPiece* const* first = std::min_element(free.begin(), free.end(), isBefore);
        return first == free.end() ? centre : (*first)->GridPoint();
    }
    Vector2Int EmptySquareNearestPoint(Vector2Int point) const;
    bool IsGridSurrounded(Vector2Int cell, int range) const;
    Cells FindEmptySquares() const;
    ChessPiece* FindARandomEmptySquare() const { return FindEmptySquares().Random(); }
    /// Returns the cell for a unit that is summoned for a team: if possible on the team's front line, or with
    /// `isBack` in the row that is farthest from the other team.
    Vector2Int FindRandomEmptyGridAtLowestLine(int teamId, bool isBack) const;
    ChessPiece* FindFarthestEmptySquareCanAttackTo(Vector2Int from, Vector2Int to, int range) const;
    /// Returns the free cell within range of a target that is farthest from the target.
    ChessPiece* FindNearestEmptySquareCanAttackTo(Vector2Int to, int range) const;
    /// Returns the cell that an assassin jumps to at the start of a battle.
    ChessPiece* AssasinInitFind(BaseCharacter& assassin, BaseCharacter& victim, int range) const;
    /// Returns the cell that is farthest from `from`, or null if `squares` is empty.
    static ChessPiece* FindFarthestSquare(const Cells& squares, Vector2Int from);
    /// Returns true if `x` is farther from `b` than `y` by index distance, or equally far and in a higher
    /// row.
    static bool IsFartherFrom(Vector2Int b, Vector2Int x, Vector2Int y);

    // --- Finding units (ChessBoardHexagonSearch.cpp)
    using Units = std::vector<Ref<BaseCharacter>>;
    /// Find the enemy that is farthest from a unit. FindEnemyFarthest looks on the unit's own side if the
    /// unit is mesmerized.
    Ref<BaseCharacter> FindEnemyFarthest(BaseCharacter& unit, const Units& exceptions) const;
    Ref<BaseCharacter> FindFarthestEnemy(BaseCharacter& unit, const Units& exceptions) const;

private:
    template <class Action>
    void ForEachCell(Action&& visit) const {
        for (const auto& column : pieces_)
            for (ChessPiece* piece : column)
                if (piece) visit(*piece);
    }
    template <class Action>
    void ForEachFormationCell(Action&& visit) const;
    static bool IsBlocked(Vector2Int cell) { return cell.x == COLUMN - 1 && cell.y % 2 == 0; }
    Ref<BaseCharacter> Farthest(BaseCharacter& from, int ownTeam, const Units& exceptions) const;

    std::array<std::array<ChessPiece*, ROW>, COLUMN> pieces_{};
    bool isSubscribed_ = false;
};

/// Returns the board of the running battle.
ChessBoardHexagon& Board();

/// Access to the board of the running battle, for code that only has a cell or a unit.
struct BoardSet {
    static bool IsFree(Vector2Int cell);
    static void Release(Vector2Int cell);
    /// Frees the unit's cell, unless another unit stands there by now.
    static void Release(const Ref<BaseCharacter>& unit);
    static Vector2Int Set(const Ref<BaseCharacter>& unit, Vector2Int cell);
    /// Puts a unit on a cell, or on the nearest free one. Returns the cell that it got.
    static Vector2Int SetSurround(const Ref<BaseCharacter>& unit, Vector2Int cell);
    /// Returns the cell if it is free, or else the free cell that `isBefore` puts first.
    template <class Order>
    static Vector2Int FreeSurround(Vector2Int cell, Order&& isBefore) {
        ChessBoardHexagon* board = RunningBoard();
        return !board || board->IsFreeGrid(cell) ? cell : board->FindEmptySurround(cell, isBefore);
    }

private:
    static ChessBoardHexagon* RunningBoard();
};

}  // namespace talvenor
