// How the cells of the board are marked while a team is set up, and the size of the units on them.

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/units/AIController.h"
#include "engine/core/Log.h"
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
        // The camera looks from high above, so this box covers the figure, which stands upright on the
        // screen.
        box->size = {1.3f, 8, 0.5f};
        box->center = {0, 4, 0};
    }
}

}  // namespace talvenor
