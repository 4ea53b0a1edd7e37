// Units that are thrown, jump, are knocked aside or charge: motions that take many steps.

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Curve.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

// Both curves run over a share of the duration, from 0 to 1. They rise from 0 to 1 at half time
// and come back to 0, so a motion ends at the height where its curve began.
const Curve KnockupHeightCurve{{0, 0}, {0.5f, 1}, {1, 0}};
const Curve movingCurve{{0, 0, 0, 5}, {0.5f, 1}, {1, 0, -5, 0}};

float Floor() { return BoardGeometryHexagon::ChessBoardPosition.y; }
Vector3 Flat(Vector3 point) { return {point.x, 0, point.z}; }

/// Moves an object by a step, so that several motions add up. An object on its way down stops at the floor.
void MoveBy(Transform& transform, Vector3 step, float floor) {
    const Vector3 position = transform.Position();
    // With the floor at 0, a step of -0.5 from a height of 0.2 is shortened to -0.2. An object
    // below the floor is lifted onto it by a falling step, while rising steps aren't checked.
    if (step.y < 0 && position.y + step.y <= floor) step.y = floor - position.y;
    transform.SetPosition(position + step);
}

void TurnTo(Transform& transform, Vector3 direction) {
    // A zero vector has no direction to look in, so the rotation is kept. Otherwise each call
    // covers a tenth of the remaining turn: 90 degrees become 81, then 72.9.
    if (glm::dot(direction, direction) > 0)
        transform.SetRotation(Slerp(transform.Rotation(), LookRotation(direction), 0.1f));
}

/// A jump from place to place: tells the position at each time.
struct Arc {
    Vector3 start, end;
    float height, duration;

    Vector3 At(float time) const {
        // The callers add a step before they ask, so time is above 0. A duration of 0 then gives
        // infinity, which is clamped to 1, the end of the arc.
        const float t = std::clamp(time / duration, 0.0f, 1.0f);
        Vector3 point = Lerp(Flat(start), Flat(end), t);
        // The heights of start and end play no part: y goes from 0 up to `height` and back.
        point.y = height * movingCurve.At(t);
        return point;
    }
};

// How close to its goal a unit has to be to count as arrived.
constexpr float kArrived = 0.25f;

}  // namespace

// Named with its class, because a plain Run would call this function again without end.
RoutineHandle AbilityManager::Run(const Routine& routine) { return Component::Run(routine); }
void AbilityManager::StopRoutine(const RoutineHandle& routine) { RoutineHandle(routine).Stop(); }

Routine AbilityManager::WaitFor(float seconds) {
    float waited = 0;
    // At least one step passes, even for 0 seconds or less. Waiting for 0.02 s takes two steps,
    // because 0.0167 isn't enough and 0.0333 is.
    do {
        co_await NextStep();
        waited += DELTATIME();
    } while (waited <= seconds);
}

// The parameters are taken by value, here and in the other routines, because they must outlive the
// call while the routine waits. The target is checked after each wait, since it may be gone by
// then.
Routine AbilityManager::IEKnockUp(Ref<SceneObject> target, float duration, float height) {
    const float floor = Floor();
    float elapsed = 0, last = 0;
    while (elapsed <= duration && target) {
        elapsed += DELTATIME();
        const float now = KnockupHeightCurve.At(elapsed / duration) * height;
        // Only the change since the last step is added, so that a jump or a push in the same step
        // isn't overwritten.
        MoveBy(target->transform, {0, now - last, 0}, floor);
        last = now;
        if (elapsed > duration) co_return;
        co_await NextStep();
    }
}

Routine AbilityManager::IEJumpTo(Ref<SceneObject> jumper, Vector3 start, Vector3 end, float height,
                                 float duration, Vector3 lookAt, Arrived arrived) {
    const Arc arc{start, end, height, duration};
    const float floor = Floor();
    // Steps are differences between points of the arc. A jumper that isn't at `start` therefore
    // keeps its offset during the whole jump.
    Vector3 last = start;
    float time = 0;
    while (time <= duration && jumper) {
        time += DELTATIME();
        const Vector3 now = arc.At(time);
        Transform& transform = jumper->transform;
        MoveBy(transform, now - last, floor);
        last = now;
        // Flattened, so that the jumper turns without tilting.
        TurnTo(transform, Flat(lookAt - transform.Position()));
        // `arrived` is called once, in the last step, and nothing touches the jumper after it. If
        // the jumper disappears on the way, the call never comes.
        if (time >= duration) {
            if (arrived) arrived();
            co_return;
        }
        co_await NextStep();
    }
}

Routine AbilityManager::ITinyMechJump(Ref<SceneObject> jumper, Vector3 start, Vector3 end, float height,
                                      float duration, Vector3 lookAt, float floor, Arrived arrived) {
    const Arc arc{start, end, height, duration};
    Vector3 last = start;
    float time = 0;
    bool hasArrived = false;
    while (time <= duration && jumper) {
        time += DELTATIME();
        const Vector3 now = arc.At(time);
        Transform& transform = jumper->transform;
        MoveBy(transform, now - last, floor);
        last = now;
        // The arrival is told a little before the motion ends, and only once. In a jump of 0.5 s,
        // the 29th step (0.483 s, or 97%) is the first above 95%, unless the jumper gets close
        // enough earlier.
        if (!hasArrived && (time / duration > 0.95f || Distance(transform.Position(), end) < kArrived)) {
            hasArrived = true;
            if (arrived) arrived();
        }
        // The callback may have destroyed the jumper, and `transform` with it.
        if (!jumper) co_return;
        // The height difference is kept here, unlike in IEJumpTo, so the jumper also tilts towards
        // the point.
        TurnTo(transform, lookAt - transform.Position());
        if (time >= duration) co_return;
        co_await NextStep();
    }
}

RoutineHandle AbilityManager::CastKnockAside(const Ref<BaseCharacter>& caster,
                                             const Ref<BaseCharacter>& target, float duration, float distance,
                                             float delay) {
    return Run(IEKnockAsideModel(caster, target, duration, distance, delay));
}

Routine AbilityManager::IEKnockAsideModel(Ref<BaseCharacter> caster, Ref<BaseCharacter> target,
                                          float duration, float distance, float delay) {
    // A delay of 0 still waits for one step. Only a negative one starts at once.
    if (delay >= 0) {
        const Routine wait = WaitFor(delay);
        co_await wait;
    }
    // Either unit may have died or disappeared during the delay.
    if (!caster || !target || !target->IsAlive()) co_return;

    // The target moves away from the line along which the caster looks.
    const Vector3 line = caster->GetTransform().Forward(), origin = caster->Position();
    const Vector3 start = target->Position();
    // The target's position is projected onto the line. For a caster at the origin that looks
    // along z, a target at (1, 0, 3) projects to (0, 0, 3), so it is pushed along x. This needs
    // `line` to have length 1.
    const Vector3 onLine = origin + line * glm::dot(start - origin, line);
    Vector3 end = start + Normalized(start - onLine) * distance;

    Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(end);
    if (!Is_::GridValid(cell)) cell = target->GridPoint();
    // The target gives up its cell before the test, or its own cell would count as occupied when
    // it is the one chosen.
    BoardSet::Release(target);
    if (!BoardSet::IsFree(cell)) {
        // If the cell is taken, a random empty one next to it is used, and without any, the target
        // goes back to its own.
        const ChessPiece* free = target->GameManager->chessBoard->FindEmptySquaresSurround(cell, 1).Random();
        cell = free ? free->GridPoint() : target->GridPoint();
    }
    // The motion ends at a cell's point, so the real distance can differ from the one asked for.
    end = Displacement::Begin(target, BoardGeometryHexagon::KPointFromGrid(cell));

    for (float elapsed = 0; elapsed < duration && target;) {
        elapsed += DELTATIME();
        // This sets the position outright instead of adding a step, so it replaces other motions
        // of the target.
        target->SetPosition(Lerp(start, end, std::clamp(elapsed / duration, 0.0f, 1.0f)));
        if (elapsed > duration || Distance(target->Position(), end) < kArrived) co_return;
        co_await NextStep();
    }
}

namespace {
using Cancel = std::function<bool(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&)>;

Routine IERushToTarget(Ref<BaseCharacter> caster, Ref<BaseCharacter> target, float speed,
                       AbilityManager::Together charging, AbilityManager::Together reached,
                       Cancel isCancelled) {
    while (caster && target) {
        // Cells are compared, not distances. If both units share a cell from the start, `reached`
        // is called without any motion.
        if (BoardGeometryHexagon::KGridFromPoint(caster->Position()) ==
            BoardGeometryHexagon::KGridFromPoint(target->Position())) {
            if (reached) reached(caster, target);
            co_return;
        }
        // The direction is worked out anew in each step, so the charge follows a target that
        // moves. A speed of 6 covers 0.1 in a step.
        const Vector3 way = Normalized(target->Position() - caster->Position());
        caster->SetPosition(caster->Position() + way * (speed * AbilityManager::DELTATIME()));
        if (charging) charging(caster, target);
        // Asked after the step and after `charging`. A cancelled charge never calls `reached`.
        if (isCancelled && isCancelled(caster, target)) co_return;
        co_await NextStep();
    }
}
}  // namespace

RoutineHandle AbilityManager::CastRushToTarget(const Ref<BaseCharacter>& caster,
                                               const Ref<BaseCharacter>& target, float speed,
                                               Together charging, Together reached, Cancel isCancelled) {
    const Routine rush = IERushToTarget(caster, target, speed, std::move(charging), std::move(reached),
                                        std::move(isCancelled));
    return Run(rush);
}

}  // namespace talvenor
