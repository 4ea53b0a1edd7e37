#pragma once

#include "engine/describe/Enum.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

class Box;
class Canvas;

// Small things that a designer puts on elements and cameras.

ENUM(GridArrangement, int, Horizontal, Vertical)
/// Arranges its children in cells of one size, but only when it is told to: line by line, or column by column
/// with Horizontal. Their pivots come to the middle of the cells' upper edges.
struct ZKUIGrid : Component {
    using Arrangement = GridArrangement;
    Vector2 cellSize{0}, cellSpacing{0};
    Arrangement arrangement = Arrangement::Vertical;
    int maxPerLine = 0;
    bool incluseInactive = false;
    void Reposition();
};

/// Spreads the columns of a grid evenly over its width.
struct GridContentScaler : Component {
    void OnFirstFrame() override;
};

/// Sets the size of an orthographic camera by the shape of the screen.
struct ScaleSizeCameraOrtho : Component {
    Vector2 minMaxSizeHeight{17, 20}, minMaxSizeWidth{17, 20};
    Vector2 minMaxRatio{0.4618f, 0.75f};
    float defaultAspectRatio = 0.5625f;
    void OnCreated() override;
};

/// Sets its pivot at the upper edge: in the middle for up to three shown children, or else at the left.
struct AutoCheckPivot : Component {
    void OnEnabled() override;
};

/// Moves its object by `moveOffset` * (number of children - 1).
struct UpdateAnchorParentByChild : Component {
    Vector2 moveOffset{0};
    void OnFirstFrame() override;
};

/// Keeps its object upright while the parent turns in the plane of the screen.
struct UIStayConsistenceToParent : Component {
    void OnLateFrame() override;
};

/// Shows a canvas only while the object of this component is between two marks.
struct HideCanvasOutBoundComp : Component {
    Ref<SceneObject> upperMask, lowerMask;
    Ref<Canvas> maskingObject;  // its object's own, unless the designer names another
    void OnFixedStep() override;
};

ENUM(LinkType, int, WorldToUI, UIToWorld)
/// Keeps a widget over an object in the world, or an object behind a widget.
struct UILink3DGameObject : Component {
    LinkType linkType{};
    Ref<Box> UIObject;
    Ref<SceneObject> WorldObject;
    Ref<Camera> WorldCamera;
    void OnFrame() override;
};

}  // namespace talvenor
