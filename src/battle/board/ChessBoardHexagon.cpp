#include "battle/board/ChessBoardHexagon.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/targeting/Comparers.h"
#include "battle/units/AIController.h"
#include "engine/core/Log.h"
#include "engine/draw/Material.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

ChessBoardHexagon& Board() { return *GameManager::instance->chessBoard; }

int ChessBoardHexagon::FormationSlot(const std::array<Vector2Int, 7>& formation, Vector2Int cell) {
    auto at = std::ranges::find(formation, cell);
    return at == formation.end() ? -1 : static_cast<int>(at - formation.begin());
}

void ChessBoardHexagon::OnCreated() {
    innerRadius = outerRadius * 0.8660254f;
    BoardGeometryHexagon::Init(*this);
}

void ChessBoardHexagon::InitOnStart(const Ref<talvenor::GameManager>& gameManager) {
    GameManager = gameManager;
    map = {};
    for (int c = 0; c < COLUMN; ++c) {
        for (int r = 0; r < ROW; ++r) {
            Ref<SceneObject> object = Owner().Child(r + c * ROW);
            if (!object || object->tag != "ChessBoard") continue;
            ChessPiece& piece = object->GetOrAdd<ChessPiece>();
            piece.SetGridPoint({c, r});
            object->name = std::to_string(c) + "_" + std::to_string(r);  // the formation screen looks for it
            pieces_[c][r] = &piece;
        }
    }
    InitOnBattlePhase();
}

void ChessBoardHexagon::InitOnBattlePhase() {
    ForEachCell([&](ChessPiece& piece) {
        Vector2Int cell = piece.GridPoint();
        map[cell.x][cell.y] = !IsFreeGrid(cell);
        if (IsBlocked(cell)) piece.Owner().SetActive(false);
        if (IsHideMesh && piece.Mesh()) piece.Mesh()->SetEnabled(false);
    });
}

void ChessBoardHexagon::ResetMap() {
    ForEachCell([&](ChessPiece& piece) {
        piece.SetChessObj(nullptr);
        map[piece.X][piece.Y] = IsBlocked(piece.GridPoint());
    });
}

void ChessBoardHexagon::Subscribe() {
    if (isSubscribed_) return;
    isSubscribed_ = true;
    Messages::Listen<&ChessBoardHexagon::MoveHero>(MessageType::OnHeroMoveTo, this);
}
void ChessBoardHexagon::UnSubscribe() {
    isSubscribed_ = false;
    Messages::StopListening<&ChessBoardHexagon::MoveHero>(MessageType::OnHeroMoveTo, this);
}

void ChessBoardHexagon::MoveHero(const HeroMoveToInfo& step) {
    if (Is_::GridValid(step.from) && Is_::GridValid(step.to)) GetPiece(step.to).VisualizeMoveTo();
}

bool ChessBoardHexagon::SetPiece(const Ref<SceneObject>& unit, Vector2Int to) {
    if (!IsGridInBoard(to)) {
        LogError("{}---({}, {})", unit->name, to.x, to.y);
        return false;
    }
    GetPiece(to).SetChessObj(unit);
    map[to.x][to.y] = 1;
    SetPieceHighlight(GetPiece(to), true);
    return true;
}

void ChessBoardHexagon::ReleasePiece(Vector2Int cell) {
    if (!IsGridInBoard(cell)) return;
    GetPiece(cell).SetChessObj(nullptr);
    map[cell.x][cell.y] = IsBlocked(cell);
    UnhighlightPiece(GetPiece(cell));
}
void ChessBoardHexagon::ReleasePiece(const Ref<BaseCharacter>& unit, Vector2Int cell) {
    if (IsGridInBoard(cell) && GetPiece(cell).chessCharacter == unit) ReleasePiece(cell);
}

bool ChessBoardHexagon::IsFreeGrid(Vector2Int cell) const {
    return IsGridInBoard(cell) && !IsBlocked(cell) &&
           (!GetPiece(cell).chessObj() || map[cell.x][cell.y] == 0);
}
Ref<SceneObject> ChessBoardHexagon::PieceAtGrid(Vector2Int cell) const {
    return IsGridInBoard(cell) ? GetPiece(cell).chessObj() : nullptr;
}

Vector2Int ChessBoardHexagon::GridForChessObj(const Ref<SceneObject>& unit) const {
    if (unit)
        for (const auto& column : pieces_)
            for (const ChessPiece* piece : column)
                if (piece && piece->chessObj() == unit) return piece->GridPoint();
    return BoardGeometryHexagon::EMPTY_GRID;
}

void ChessBoardHexagon::SetPlayerToBoard(const Ref<SceneObject>& unit, Vector2Int cell) {
    ScaleObjOnBoard(unit);
    if (SetPiece(unit, cell))
        unit->transform.SetPosition(BoardGeometryHexagon::PointFromGrid(cell, GetTransform().Position()));
}

namespace {
Vector2Int PickRandomFreeCell(const ChessBoardHexagon& board, int firstRow, int draws) {
    for (int i = 0; i < draws; ++i) {
        int row = Random::Battle().Int(firstRow, firstRow + 3);
        Vector2Int cell{Random::Battle().Int(0, 4), row};
        if (board.IsFreeGrid(cell)) return cell;
    }
    return BoardGeometryHexagon::EMPTY_GRID;
}
}  // namespace

Vector2Int ChessBoardHexagon::FindRandomEmptyEnemyGrid() const { return PickRandomFreeCell(*this, 4, 1000); }
Vector2Int ChessBoardHexagon::FindRandomEmptyPlayerGrid() const { return PickRandomFreeCell(*this, 0, 200); }

ChessBoardHexagon* BoardSet::RunningBoard() {
    GameManager* battle = GameManager::instance.Get();
    return battle ? battle->chessBoard.Get() : nullptr;
}
bool BoardSet::IsFree(Vector2Int cell) {
    ChessBoardHexagon* board = RunningBoard();
    return board && board->IsFreeGrid(cell);
}
void BoardSet::Release(Vector2Int cell) {
    if (ChessBoardHexagon* board = RunningBoard()) board->ReleasePiece(cell);
}
void BoardSet::Release(const Ref<BaseCharacter>& unit) {
    if (ChessBoardHexagon* board = RunningBoard()) board->ReleasePiece(unit, unit->GridPoint());
}
Vector2Int BoardSet::SetSurround(const Ref<BaseCharacter>& unit, Vector2Int cell) {
    return Set(unit, FreeSurround(cell, INearerAndFree{cell}));
}
Vector2Int BoardSet::Set(const Ref<BaseCharacter>& unit, Vector2Int cell) {
    if (ChessBoardHexagon* board = RunningBoard()) board->SetPiece(&unit->Owner(), cell);
    return cell;
}

}  // namespace talvenor
