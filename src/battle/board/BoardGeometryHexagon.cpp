#include "battle/board/BoardGeometryHexagon.h"

#include <algorithm>

#include "battle/board/ChessBoardHexagon.h"
#include "engine/math/Numbers.h"

namespace talvenor {

const Quaternion BoardGeometryHexagon::DIR_LEFT = FromEuler({0, -90, 0});
const Quaternion BoardGeometryHexagon::DIR_RIGHT = FromEuler({0, 90, 0});
const Quaternion BoardGeometryHexagon::DIR_UP = kNoRotation;
const Quaternion BoardGeometryHexagon::DIR_DOWN = FromEuler({0, 180, 0});
const Quaternion BoardGeometryHexagon::DIR_NONE = FromEuler({-1, -1, -1});

void BoardGeometryHexagon::Init(const ChessBoardHexagon& board) {
    if (initialized_) return;
    initialized_ = true;
    hexOffset_ = board.outerRadius * 2 - board.innerRadius;
    size_ = board.cellSize;
    spacing_ = board.cellSpacing;
    offset_ = board.offset;
}

Vector3 BoardGeometryHexagon::PointFromGrid(Vector2Int cell) {
    return CheckValidGrid(cell) ? PointFromGrid(cell, ChessBoardPosition) : kOrigin;
}

Vector3 BoardGeometryHexagon::PointFromGrid(Vector2Int cell, Vector3 chessBoard) {
    constexpr float kHeight = 0.06f;
    float shift = cell.y % 2 != 0 ? hexOffset_ : 0;
    return chessBoard + Vector3(offset_.x + spacing_.x * static_cast<float>(cell.x) - shift, kHeight,
                                offset_.y + spacing_.y * static_cast<float>(cell.y));
}

bool BoardGeometryHexagon::IsOutside(Vector3 p, float shift) {
    return p.x + offset_.x < -size_.x - shift || p.z + offset_.y < -size_.y ||
           p.x + offset_.x > spacing_.x * COLUMN - size_.x || p.z - offset_.y > spacing_.y * ROW - size_.y;
}

Vector2Int BoardGeometryHexagon::KGridFromPoint(Vector3 point) {
    Vector3 p = point - ChessBoardPosition;
    int row = RoundHalfEven((p.z - offset_.y) / spacing_.y);
    float shift = row >= 1 && row % 2 != 0 ? hexOffset_ : 0;
    if (IsOutside(p, shift)) return EMPTY_GRID;
    int column = RoundHalfEven((shift + p.x - offset_.x) / spacing_.x);
    return {std::clamp(column, 0, COLUMN - 1), std::clamp(row, 0, ROW - 1)};
}

Vector2Int BoardGeometryHexagon::GridFromPoint(Vector3 point) {
    Vector3 p = point - ChessBoardPosition;
    int row = FloorToInt((p.z + size_.y + offset_.y) / spacing_.y);
    float shift = row >= 1 && row % 2 != 0 ? hexOffset_ : 0;
    if (IsOutside(p, shift)) return EMPTY_GRID;
    int column = FloorToInt((shift + p.x + offset_.x + size_.x) / spacing_.x);
    return {std::clamp(column, 0, COLUMN - 1), std::clamp(row, 0, ROW - 1)};
}

}  // namespace talvenor
