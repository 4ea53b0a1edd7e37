#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct CastleLordInfo;
struct CastleLordPerk;

/// The player's part in the conquest of castles.
struct KeyCastleLord {
    KeyCastleLord();

    std::shared_ptr<CastleLordInfo> castleLordInfo;

    // These return perks that last for at least one more battle.
    List<std::shared_ptr<CastleLordPerk>> GetListTimedPerksEquippedInThisCastle(int castleId) const;
    List<std::shared_ptr<CastleLordPerk>> GetListAvailableTimePerks() const;
};

}  // namespace talvenor
