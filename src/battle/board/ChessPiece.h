#pragma once

#include "battle/values/IEntity.h"
#include "engine/scene/Component.h"

namespace talvenor {

class AIController;
class BaseCharacter;
class Renderer;
class SceneObject;

/// One cell of the board, and the unit that stands on it.
class ChessPiece : public Component, public IMathfGeo {
public:
    int X = 0, Y = 0;

    Vector2Int GridPoint() const override { return {X, Y}; }
    void SetGridPoint(Vector2Int cell) override { X = cell.x, Y = cell.y; }
    Vector3 Position() const;
    bool IsActive() const;  // false for the last cells of even rows, which are unused

    const Ref<SceneObject>& chessObj() const { return object_; }
    /// Puts a unit on the cell, and tells the unit its new cell. Null empties the cell.
    void SetChessObj(const Ref<SceneObject>& object);
    Ref<BaseCharacter> chessCharacter;
    Ref<AIController> aiController;

    /// Returns the renderer that marks the cell while a team is set up. Empty in a battle without a display.
    const Ref<Renderer>& Mesh();

    /// Turns the unit towards the centre of this cell and lets it walk there.
    void VisualizeMoveTo();

private:
    Ref<SceneObject> object_;
    Ref<Renderer> mesh_;
    bool isMeshKnown_ = false;
};

}  // namespace talvenor
