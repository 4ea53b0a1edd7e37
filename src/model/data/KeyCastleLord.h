#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct CastleLordInfo;
struct CastleLordPerk;

/// The player's castles, and the perks for conquering them.
struct KeyCastleLord {
    KeyCastleLord();

    std::shared_ptr<CastleLordInfo> castleLordInfo;

    // These return perks that last for at least one more battle.
    List<std::shared_ptr<CastleLordPerk>> GetListTimedPerksEquippedInThisCastle(int castleId) const;
    List<std::shared_ptr<CastleLordPerk>> GetListAvailableTimePerks() const;
};

}  // namespace talvenor
