// How the cells of the board are marked while a team is set up, and the size of the units on them.

#include <algorithm>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/units/AIController.h"
#include "engine/core/Log.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Material.h"
#include "engine/input/BoxCollider.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

template <class Action>
void ChessBoardHexagon::ForEachFormationCell(Action&& visit) const {
    for (const auto& formation : {ENEMY_FORMATION, PLAYER_FORMATION})
        for (Vector2Int cell : formation)
            if (GetPiece(cell).Mesh()) visit(GetPiece(cell));
}

void ChessBoardHexagon::SetPieceHighlight(ChessPiece& piece, bool useHighLight) const {
    if (!piece.Mesh()) return;
    const std::shared_ptr<Material>* const byTier[] = {&matNormal,    &matRare,     &matEpic,
                                                       &matLegendary, &matImmortal, &matUltimate};
    const int tier = useHighLight && piece.aiController ? piece.chessCharacter->tier : 0;
    piece.Mesh()->material = *byTier[tier >= 0 && tier <= 5 ? tier : 0];
}

void ChessBoardHexagon::UnhighlightPiece(ChessPiece& piece) const {
    if (piece.Mesh()) piece.Mesh()->material = matNormal;
}

void ChessBoardHexagon::UpdateFormationHighLight(bool useHighlight) const {
    ForEachFormationCell([&](ChessPiece& piece) { SetPieceHighlight(piece, useHighlight); });
}
void ChessBoardHexagon::ActiveFormationRenderer(bool active) const {
    ForEachFormationCell([&](ChessPiece& piece) { piece.Mesh()->SetEnabled(active); });
}
void ChessBoardHexagon::UpdateHiddenHighlight() const {
    ForEachFormationCell([&](ChessPiece& piece) {
        if (IsGridEnemy(piece.GridPoint())) piece.Mesh()->material = matHidden;
    });
}

void ChessBoardHexagon::ScaleObjOnBoard(const Ref<SceneObject>& unit) {
    if (!unit) return;
    if (auto* model = unit->GetInChildren<ChessPrefabTransformInformation>(true))
        model->GetTransform().SetLocalScale(Vector3(model->LocalScaleInBoard));
    else
        LogError("{} has no model, or one without a size for the board", unit->name);
    if (auto* box = unit->Get<BoxCollider>()) {
        // Covers the figure on the screen, but not the heroes behind it. The box has to be higher than the
        // figure, because the camera looks down on it. The figure's `height` is left out, because it changes
        // when the unit is first drawn on the board.
        auto* figure = unit->GetInChildren<FlatFigure>(true);
        const float tall = figure ? figure->Top() / figure->height : 1.7f;
        box->size = {std::max(1.6f, 0.9f * tall), 2.5f * tall, 0.5f};
        box->center = {0, box->size.y / 2, 0};
    }
}

}  // namespace talvenor
