#pragma once

#include "battle/skills/Action.h"
#include "engine/core/Event.h"

namespace talvenor {

/// A zone of an ability. It tells the ability which units enter, which leave and, at each interval, which are
/// inside. The ability finds the units inside by its own rule, and passes them to DoUpdate.
class InsideShape {
public:
    using Zone = void(KSkill::Caster caster, const Characters& units, const Visitors& extra);
    Event<Zone> OnIntoZone, OnMoveOut;  // raised at every update, even if no unit has moved
    Event<Zone> OnInZone;               // raised at once, and then at every interval
    Event<Zone> OnCompleted;

    float Interval = 1;
    float TimeExists = 2;
    Characters CharacterInPlace;
    bool IsCompleted = false;

    void DoUpdate(KSkill::Caster caster, const Characters& inside, float deltaTime, const Visitors& extra);
    void Clear() { currentOverTime_ = 0; }
    void Completed() { IsCompleted = true; }

    /// Fills `result` with the units that are not among `others`.
    static const Characters& Without(const Characters& units, const Characters& others, Characters& result);

private:
    float currentOverTime_ = 0;
    int amount_ = 0;
    Characters moved_;
};

}  // namespace talvenor
