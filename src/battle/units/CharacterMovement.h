#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace talvenor {

class BaseCharacter;

/// Walks a unit to a place, or before a battle along waypoints into its formation.
class CharacterMovement final : public Component {
public:
    Vector3 desPos{-1000, 0, -1000};
    Quaternion dirAtDesPos{0, 0, 0, 0};  // the direction to face on arrival; DIR_NONE: no change
    bool isMoving = false;               // walks to desPos; MoveTo starts it
    float speedMove = 3;
    Event<void()> OnMovedToDesPos;

    void OnCreated() override;
    void OnDestroyed() override;
    void DoUpdate(float deltaTime);
    void MoveTo(Vector3 place);
    void MoveToPositionOnPreparePhase(const std::vector<Vector3>& waypoints);

private:
    void UpdateOnEndPos();
    Routine WalkAlong(std::vector<Vector3> waypoints);
    Ref<BaseCharacter> character_;
};

}  // namespace talvenor
