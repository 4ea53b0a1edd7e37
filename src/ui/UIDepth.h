#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// An element that changes its place among its siblings: the later ones are drawn over the earlier ones.
class UIDepth : public Component {
public:
    int Depth() const { return Owner().SiblingIndex(); }
    void SetDepth(int depth) { Owner().SetSiblingIndex(depth); }

    void BringForward() { SetDepth(Depth() + 1); }
    void BringBackward() { SetDepth(Depth() - 1); }
    void MoveFront() { Owner().MoveToBack(); }  // the last child is the one in front
    void MoveBack() { Owner().MoveToFront(); }
};

}  // namespace talvenor
