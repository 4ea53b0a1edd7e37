#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(AttackMoveState, int, Idle, ReachingPoint, Swingback)

/// The times of a unit's running attack, on the battle's own clock: when it began, when the unit strikes or
/// shoots, and when it ends.
struct AttackTimeInstance {
    float TimeAttackStart = 0;
    float TimeAttackPoint = 0;
    float TimeAttackEnd = 0;
    float Speed = 0;  // the attack speed of these times
    AttackMoveState State = AttackMoveState::Idle;

    void ResetData(float atkSpeed, float atkPoint, float timeStamp);
    /// Adapts the times to another attack speed. The attack gets longer or shorter, and its start stays the
    /// same.
    void UpdateTime(float atkSpeed, float atkPoint);
    bool HasChanged(float atkSpeed) const {
        return atkSpeed != Speed && TimeAttackEnd != TimeAttackStart + 1 / atkSpeed;
    }
    float Progress(float timeStamp) const;
    /// Returns true if the attack only goes on in this step: at the same speed, and without reaching its hit
    /// or its end.
    bool StaysInState(float atkSpeed, float t, float step) const {
        return atkSpeed == Speed && (State == AttackMoveState::ReachingPoint ? !IsAttackPoint(t)
                                     : State == AttackMoveState::Swingback   ? !IsAttackEnd(t + step)
                                                                             : false);
    }
    bool IsAttackStart(float t) const { return t >= TimeAttackStart; }
    bool IsAttackPoint(float t) const { return t >= TimeAttackPoint; }
    bool IsAttackEnd(float t) const { return t >= TimeAttackEnd; }
    bool CanStartAttack(float t) const { return t >= TimeAttackEnd; }
};

}  // namespace talvenor
