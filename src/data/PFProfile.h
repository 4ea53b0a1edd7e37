#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

namespace talvenor {

struct PlayerProfileModel;
struct UserAccountInfo;

/// Who the player is to others.
struct PFProfile {
    Text DisplayName;  // may be empty: show Name()
    bool IsLinkedFacebook = false, IsLinkedGoogle = false, IsLinkedGameCenter = false;
    bool IsLinkedOpenId = false;
    Text playfabId;
    bool IsLinkedEmail = false;
    // Known of the player who is logged in alone.
    DateTime TimeCreated;
    uint32_t TotalPurchased = 0;  // US dollars

    /// As others see it: "New Player" for those who have not chosen one.
    Text Name() const;
};

}  // namespace talvenor
