#include "battle/targeting/SimpleNavigation.h"

#include "engine/describe/Describe.h"
#include "engine/scene/Transform.h"
#include "foundation/Timer.h"

namespace talvenor {

void SimpleNavigation::MoveTo(Vector3 point, float moveSpeed, float turnSpeed) {
    if (!IsEnabled()) return;
    destination_ = point;
    speed_ = moveSpeed;
    turnSpeed_ = turnSpeed;
    hasDestination_ = true;
}
void SimpleNavigation::Stop() {
    hasDestination_ = false;
    speed_ = 0;
}

bool SimpleNavigation::IsMovingOrPathing() const {
    return IsEnabled() && hasDestination_ && !SamePlace(GetTransform().Position(), destination_);
}
Vector3 SimpleNavigation::CurrentVelocity() const {
    return IsMovingOrPathing() ? Normalized(destination_ - GetTransform().Position()) * speed_ : kOrigin;
}

void SimpleNavigation::OnEnabled() { Timer::Follow<&SimpleNavigation::DoUpdate>(this); }
void SimpleNavigation::OnDisabled() { Timer::Leave<&SimpleNavigation::DoUpdate>(this); }

void SimpleNavigation::DoUpdate(float deltaTime) {
    if (!IsMovingOrPathing()) return;
    Transform& transform = GetTransform();
    const Vector3 position = transform.Position();
    Vector3 way = destination_ - position;
    way.y = 0;
    if (Length(way) > 0)
        transform.SetRotation(
            LookRotation(TurnTowards(transform.Forward(), way, glm::radians(turnSpeed_ * deltaTime))));
    transform.SetPosition(MoveTowards(position, destination_, speed_ * deltaTime));
}

DESCRIBE(SimpleNavigation);

}  // namespace talvenor
