#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Takes its object straight to a point, whatever cells lie between.
class SimpleNavigation : public Component {
public:
    /// Starts to move to a point. The speeds are in units and degrees a second.
    void MoveTo(Vector3 point, float moveSpeed, float turnSpeed);
    void Stop();
    void Resume(float moveSpeed) { speed_ = moveSpeed; }
    bool IsMovingOrPathing() const;
    Vector3 CurrentVelocity() const;
    float CurrentSpeed() const { return Length(CurrentVelocity()); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void DoUpdate(float deltaTime);
    Vector3 destination_{0};
    float speed_ = 0, turnSpeed_ = 0;
    bool hasDestination_ = false;
};

}  // namespace talvenor
