#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"
#include "engine/time/Routine.h"
#include "engine/values/Map.h"

namespace talvenor {

class CCharacter;
using ICharacter = CCharacter;

/// Moves a unit to another cell, which is taken from the start, so that no other unit goes there meanwhile.
struct Displacement {
    using Unit = const Ref<ICharacter>&;

    /// Exchanges the unit's cell for the one at `place`, or for the nearest free one. Returns where to move
    /// the unit. If `place` is off the board, the unit keeps its cell, and has to go there.
    static Vector3 Begin(Unit unit, Vector3 place);
    /// Puts the unit on its cell, whatever else moved it on the way. A walking unit is left alone, because it
    /// gets there by itself.
    static void End(Unit unit);
    /// Moves the unit in an arc to the place that Begin has returned, and calls End.
    static Routine Leap(Ref<ICharacter> unit, Vector3 place, float height, float duration, Vector3 lookAt);
    /// Turns the unit to a point within `seconds`.
    static Routine Face(Ref<ICharacter> unit, Vector3 point, float seconds);
};

/// Motions of one kind in this battle, such as leaps.
class UnitMotions {
public:
    using Unit = const Ref<ICharacter>&;

    /// Returns true while the unit has a motion of any kind. Meanwhile, its AI doesn't begin to walk.
    static bool IsMoving(Unit unit);

    /// Starts a motion, and stops the one that is still running. `replaced` is called if a later motion stops
    /// this one.
    void Start(Unit unit, const Routine& motion, std::function<void()> replaced = {});
    bool Has(Unit unit) const;
    /// Starts a motion beside the one that is still running.
    void Add(Unit unit, const Routine& motion);
    void Stop(Unit unit);
    void Stop(const RoutineHandle& motion);
    void Clear();

private:
    struct Running {
        RoutineHandle motion;
        std::function<void()> replaced;
    };
    Map<Ref<ICharacter>, Running> running_;
};

/// Units that leap or rush somewhere, or are knocked back.
struct DashSystem {
    using Unit = const Ref<ICharacter>&;
    static void Dash(Unit unit, const Routine& motion);
    static void Stop(Unit unit);
    static void Stop(const RoutineHandle& motion);
    static void Clear();
};

/// Units that are thrown. Throw ends their dash.
struct ThrowSystem {
    using Unit = const Ref<ICharacter>&;
    static void Throw(Unit unit, const Routine& motion);
    /// Throws a unit up and lets it fall, whatever else moves it on the way.
    static void KnockUp(Unit unit, float seconds, float height);
    static void StopPull(const RoutineHandle& motion);
    static void Clear();
};

/// Units that are pulled, which ends their dash.
struct PullAbilities {
    using Unit = const Ref<ICharacter>&;
    static void AddPulled(Unit unit, const Routine& motion, std::function<void()> replaced);
    static void StopPull(const RoutineHandle& motion);
    static void ClearAll();
};

}  // namespace talvenor
