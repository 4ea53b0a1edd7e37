#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Ends an effect when its time is over. It stops emitting particles, and goes back to its pool. The time is
/// counted in steps of the battle, so double speed ends the effect twice as soon.
class EffectBehaviour final : public Component {
public:
    float duration = 1;
    bool isCompleted = false;

    void Reset() { curDuration_ = 0; }
    float Remaining() const { return duration - curDuration_; }
    void StopEffect();
    /// Stops the timer and the movement that an object may still have from its last use as an effect. Call it
    /// for objects taken from the pool.
    static void DisableOn(SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void DoUpdate(float deltaTime);
    float curDuration_ = 0;
};

}  // namespace talvenor
