#pragma once

#include <cstdint>

#include "engine/values/Text.h"
#include "social/clan/ClanTypes.h"

namespace talvenor {

struct ClanPlayer {
    Text playFabId, entityId, displayName;
    int level = 0, server = 0, avatar = 0, frame = 0, status = 0;
};

struct ClanMember : ClanPlayer {
    int activityPoint = 0;
    ClanRoleType role{};
    int64_t highestDamageKoL = 0, highestDamageQoD = 0;
    int checkedIn = 0;
    int64_t loginAt = 0;  // Unix seconds
};

struct ClanApplication : ClanPlayer {
    int64_t timeSent = 0;  // Unix seconds
};

}  // namespace talvenor
