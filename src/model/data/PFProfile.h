#pragma once

#include <cstdint>

#include "engine/core/Object.h"
#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A player's name and linked accounts.
class PFProfile {
public:
    PFProfile() { SetDisplayName({}); }

    /// Returns the player's name, or "New Player" if there is none.
    const Text& DisplayName() const { return displayName_; }
    void SetDisplayName(const Text& name);

    bool IsLinkedFacebook = false, IsLinkedGoogle = false, IsLinkedGameCenter = false;
    bool IsLinkedOpenId = false;
    Text playfabId;
    bool IsLinkedEmail = false;
    // Only known for the player who is logged in.
    DateTime TimeCreated;
    uint32_t TotalPurchased = 0;

private:
    friend struct detail::Described<PFProfile>;
    Text displayName_;
};

}  // namespace talvenor
