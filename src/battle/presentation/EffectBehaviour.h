#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Ends an effect when its time is over: it counts with the battle's steps, so double speed ends it twice as
/// soon. Then it stops emitting and goes back to its pool.
class EffectBehaviour final : public Component {
public:
    float duration = 1;
    bool isCompleted = false;

    void Reset() { curDuration_ = 0; }
    float Remaining() const { return duration - curDuration_; }
    void StopEffect();
    /// Stops what may still end or move an object that was an effect before. Call it for objects taken from
    /// the pool.
    static void LetGo(SceneObject& object);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void DoUpdate(float deltaTime);
    float curDuration_ = 0;
};

}  // namespace talvenor
