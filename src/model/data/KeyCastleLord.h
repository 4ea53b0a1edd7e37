#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct CastleLordInfo;
struct CastleLordPerk;

/// What the player has for conquering castles.
struct KeyCastleLord {
    KeyCastleLord();

    std::shared_ptr<CastleLordInfo> castleLordInfo;

    // Perks that last for at least one more battle.
    List<std::shared_ptr<CastleLordPerk>> GetListTimedPerksEquippedInThisCastle(int castleId) const;
    List<std::shared_ptr<CastleLordPerk>> GetListAvailableTimePerks() const;
};

}  // namespace talvenor
