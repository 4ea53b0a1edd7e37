#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Who the player is to others.
struct PFProfile {
    Text DisplayName;
    bool IsLinkedFacebook = false, IsLinkedGoogle = false, IsLinkedGameCenter = false;
    bool IsLinkedOpenId = false;
    Text playfabId;
    bool IsLinkedEmail = false;
    DateTime TimeCreated;
    uint32_t TotalPurchased = 0;  // US dollars
};

}  // namespace talvenor
