#include "battle/units/AttackTimeInstance.h"

#include <algorithm>

namespace talvenor {
void AttackTimeInstance::ResetData(float atkSpeed, float atkPoint, float timeStamp) {
    TimeAttackStart = timeStamp;
    State = AttackMoveState::Idle;
    UpdateTime(atkSpeed, atkPoint);
}

void AttackTimeInstance::UpdateTime(float atkSpeed, float atkPoint) {
    Speed = atkSpeed;
    const float length = 1 / atkSpeed;
    TimeAttackPoint = TimeAttackStart + length * atkPoint;
    TimeAttackEnd = TimeAttackStart + length;
}

float AttackTimeInstance::Progress(float timeStamp) const {
    if (TimeAttackEnd == TimeAttackStart) return 0;
    return std::clamp((timeStamp - TimeAttackStart) / (TimeAttackEnd - TimeAttackStart), 0.0f, 1.0f);
}

}  // namespace talvenor
