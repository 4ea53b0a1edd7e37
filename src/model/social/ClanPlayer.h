#pragma once

#include <cstdint>
#include <optional>

#include "engine/values/Text.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

struct PublicPlayer;

struct ClanPlayer {
    Text playFabId, entityId, displayName;
    int level = 0, server = 0, avatar = 0, frame = 0;
    int status = 0;  // only for members. 0: online; else the Unix second when last online

    struct Entity {
        Text Id, Type;
    };
    /// Returns the player's key for the account service, or nothing if `entityId` is empty.
    std::optional<Entity> EntityKey() const;
};

struct ClanMember : ClanPlayer {
    int activityPoint = 0;
    ClanRoleType role{};
    int64_t highestDamageKoL = 0, highestDamageQoD = 0;
    int checkedIn = 0;
    int64_t loginAt = 0;  // Unix seconds

    int64_t GetHighestDamageByBossType(ClanBossType boss) const;
    void UpdateHighestDamage(ClanBossType boss, int64_t damage);
};

struct ClanApplication : ClanPlayer {
    int64_t timeSent = 0;  // Unix seconds
};

}  // namespace talvenor
