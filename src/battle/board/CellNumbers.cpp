#include "battle/board/CellNumbers.h"

#include <fmt/core.h>

#include "battle/board/ChessBoardHexagon.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void CellNumbers::Draw(Painter& painter, const Camera* camera) {
    const auto* board = Owner().Get<ChessBoardHexagon>();
    if (!board || !board->showDebugGUI) return;
    for (int column = 0; column < ChessBoardHexagon::COLUMN; ++column)
        for (int row = 0; row < ChessBoardHexagon::ROW; ++row) {
            const ChessPiece& cell = board->GetPiece({column, row});
            const auto spot = ScreenPoint::Of(cell.Position(), camera);
            if (spot && cell.IsActive())
                painter.Text(
                    fmt::format("{},{}", column, row), {spot->place.x - 50, spot->place.y - 20, 100, 40},
                    {.size = 30, .color = {1, 1, 0.8f, 1}, .bold = true, .outline = {0, 0, 0, 0.8f}});
        }
}

}  // namespace talvenor
