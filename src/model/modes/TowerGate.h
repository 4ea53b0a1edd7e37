#pragma once

#include "model/heroes/ERace.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

/// Checks a team at the entrance of a tower, one hero after the other. A race's tower also takes two guests:
/// gods, demons or naga.
class TowerGate {
public:
    explicit TowerGate(TowerRace tower)
        : race_(tower == TowerRace::Normal ? ERace::None
                                           : ParseEnum<ERace>(ToString(tower)).value_or(ERace::None)) {}

    /// Returns whether heroes of this race can ever enter.
    bool IsOpenTo(ERace hero) const {
        return IsOwnRace(hero) || hero == ERace::Demon || hero == ERace::Naga || hero == ERace::God;
    }
    bool TryAdmit(ERace hero) { return IsOwnRace(hero) || (IsOpenTo(hero) && ++guests_ <= kMaxGuests); }

private:
    static constexpr int kMaxGuests = 2;

    bool IsOwnRace(ERace hero) const { return race_ == ERace::None || hero == race_; }

    ERace race_;
    int guests_ = 0;
};

}  // namespace talvenor
