#include "modes/matrix/UIMatrixDirectionHighlight.h"

#include <array>
#include <cmath>

#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "foundation/GameLayer.h"
#include "model/modes/MatrixRules.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/TileMatrixComp.h"

namespace talvenor {

void UIMatrixDirectionHighlight::OnCreated() {
    sortingOrder = 2;
    Input::OnFreeTouch().Add<&UIMatrixDirectionHighlight::OnTouch>(this);
}

void UIMatrixDirectionHighlight::SetHighlightDirection(TileMatrixComp& cannon) { cannon_ = &cannon; }

int UIMatrixDirectionHighlight::DirectionAt(int tile) const {
    const MatrixMode& run = *MatrixGameManager::PlayerMatrix();
    for (int direction = 0; direction < MatrixRules::kDirections; ++direction)
        if (MatrixRules::HasTarget(run, cannon_->Index, direction) &&
            MatrixRules::LineOfFire(run, cannon_->Index, direction).Contains(tile))
            return direction;
    return -1;
}

void UIMatrixDirectionHighlight::OnTouch(const Touch& touch) {
    if (!cannon_ || touch.phase != Touch::Phase::Began) return;
    const auto hits = BoxCollider::At(touch.position, 1u << GameLayer::MatrixTile);
    const auto* tile = hits.empty() ? nullptr : hits.front().collider->Owner().Get<TileMatrixComp>();
    OnSelectDirection(tile ? DirectionAt(tile->Index) : -1);
}

void UIMatrixDirectionHighlight::OnSelectDirection(int direction) {
    Messages::Send(GameMatrixMessageType::OnMatrixDirectionSelected, direction);
}

void UIMatrixDirectionHighlight::Draw(Painter& painter, const Camera* camera) {
    if (!cannon_) return;
    const MatrixBoard& board = *MatrixGameManager::Instance()->matrixBoard;
    const MatrixMode& run = *MatrixGameManager::PlayerMatrix();
    const float beat = 0.75f + 0.25f * std::sin(Clock::UnscaledTime() * 6);
    for (int direction = 0; direction < MatrixRules::kDirections; ++direction) {
        if (!MatrixRules::HasTarget(run, cannon_->Index, direction)) continue;
        for (const int tile : MatrixRules::LineOfFire(run, cannon_->Index, direction)) {
            const auto spot = ScreenPoint::Of(board.GetTile(tile)->GetTransform().Position(), camera);
            if (!spot) continue;
            // An arrow head that points away from the cannon.
            painter.Save();
            painter.Place(
                Matrix::Of(spot->place, -90.0f * static_cast<float>(direction), Vector2(spot->scale * 0.5f)));
            painter.Polygon(std::array<Vector2, 3>{{{-0.8f, -0.5f}, {0.8f, -0.5f}, {0, 0.7f}}},
                            {1, 0.8f, 0.25f, beat});
            painter.Restore();
        }
    }
}

}  // namespace talvenor
