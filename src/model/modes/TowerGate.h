#pragma once

#include "model/heroes/ERace.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

/// Lets a team into a tower, one hero after the other. That of a race has room for two guests: gods, demons
/// or naga.
class TowerGate {
public:
    explicit TowerGate(TowerRace tower)
        : race_(tower == TowerRace::Normal ? ERace::None
                                           : ParseEnum<ERace>(ToString(tower)).value_or(ERace::None)) {}

    /// Whether anybody of that race ever gets in.
    bool IsOpenTo(ERace hero) const {
        return IsHome(hero) || hero == ERace::Demon || hero == ERace::Naga || hero == ERace::God;
    }
    bool LetsIn(ERace hero) { return IsHome(hero) || (IsOpenTo(hero) && ++guests_ <= kGuests); }

private:
    static constexpr int kGuests = 2;

    bool IsHome(ERace hero) const { return race_ == ERace::None || hero == race_; }

    ERace race_;
    int guests_ = 0;
};

}  // namespace talvenor
