#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class AIController;

/// Lets the player drag heroes to other places while a team is set up. A hero that stands there changes
/// places with the dragged one, which is shown before the finger lets go.
class HeroDrag : public Component {
public:
    void Follow();
    /// Ends the dragging, and puts a dragged hero back.
    void Stop();

    void OnFrame() override;

private:
    void OnHeroTapDown(const Ref<SceneObject>& object);
    void OnHeroDrag(const Ref<SceneObject>& object);
    void OnHeroDrop();
    int SlotBelow() const;
    void Mark(int slot);
    void Exchange(int from, int to) const;

    Ref<AIController> dragged_, other_;  // the other one gives way
    Ref<SceneObject> mark_;              // on the cell where the dragged one would land
    float depthToFinger_ = 0;            // from the finger to the hero's feet
    bool isFollowing_ = false;
};

}  // namespace talvenor
