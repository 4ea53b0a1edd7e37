#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class AIController;

/// While a team is set up the player drags its heroes to other places. Who stands there changes places with
/// them, and shows it before the finger lets go.
class HeroDrag : public Component {
public:
    void Follow();
    /// Whoever is in the air goes back.
    void Stop();

    void OnFrame() override;

private:
    void OnHeroDrag(const Ref<SceneObject>& object);
    void OnHeroDrop();
    int SlotBelow() const;
    void Exchange(int from, int to) const;

    Ref<AIController> dragged_, other_;  // the other one gives way
    bool isFollowing_ = false;
};

}  // namespace talvenor
