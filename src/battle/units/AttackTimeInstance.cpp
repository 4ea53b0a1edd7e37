#include "battle/units/AttackTimeInstance.h"

#include <algorithm>

#include "foundation/Timer.h"

namespace talvenor {
namespace {
float Length(float atkSpeed) { return 1 / atkSpeed * Timer::FixedTimeSecond(); }
}  // namespace

void AttackTimeInstance::ResetData(float atkSpeed, float atkPoint, float timeStamp) {
    TimeAttackStart = timeStamp;
    State = AttackMoveState::Idle;
    UpdateTime(atkSpeed, atkPoint);
}

void AttackTimeInstance::UpdateTime(float atkSpeed, float atkPoint) {
    float length = Length(atkSpeed);
    TimeAttackPoint = TimeAttackStart + length * atkPoint;
    TimeAttackEnd = TimeAttackStart + length;
}

bool AttackTimeInstance::HasChanged(float atkSpeed) const {
    return TimeAttackEnd != TimeAttackStart + Length(atkSpeed);
}

float AttackTimeInstance::Progress(float timeStamp) const {
    if (TimeAttackEnd == TimeAttackStart) return 0;
    return std::clamp((timeStamp - TimeAttackStart) / (TimeAttackEnd - TimeAttackStart), 0.0f, 1.0f);
}

}  // namespace talvenor
