/*
 * Links a cell with the unit on it. SetChessObj replaces the object, character and controller
 * together, and VisualizeMoveTo then uses them to walk the unit to the cell.
 */
#include "battle/board/ChessPiece.h"

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/units/AIController.h"
#include "battle/units/CharacterMovement.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

Vector3 ChessPiece::Position() const { return GetTransform().Position(); }
bool ChessPiece::IsActive() const { return Owner().IsActive(); }

void ChessPiece::SetChessObj(const Ref<SceneObject>& object) {
    object_ = object;
    // The character may sit on a child, while the controller has to be on the object itself.
    chessCharacter = object ? object->GetInChildren<BaseCharacter>(true) : nullptr;
    aiController = object ? object->Get<AIController>() : nullptr;
    if (chessCharacter) chessCharacter->SetGridPoint({X, Y});
}

const Ref<Renderer>& ChessPiece::Mesh() {
    // The flag is separate from the pointer, so a cell without a renderer isn't searched again.
    if (!isMeshKnown_) mesh_ = Owner().Get<Renderer>();
    isMeshKnown_ = true;
    return mesh_;
}

void ChessPiece::VisualizeMoveTo() {
    if (!object_) return;
    Vector3 centre = BoardGeometryHexagon::PointFromGrid({X, Y}, Owner().Parent()->transform.Position());
    Vector3 way = centre - object_->transform.Position();
    // Without the height the unit turns but doesn't tilt.
    way.y = 0;
    // A unit already at the centre has no direction to face and keeps its rotation.
    if (way != kOrigin) object_->transform.SetRotation(LookRotation(way));
    chessCharacter->Controller().CharacterMovement()->MoveTo(centre);
    chessCharacter->OnStartMove(1);
}

}  // namespace talvenor
