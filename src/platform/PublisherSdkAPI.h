#pragma once

#include "engine/core/Event.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Events for the publisher's advertising campaigns. Code for the publisher's library listens to them.
struct PublisherSdkAPI {
    /// Raised after the first login of a session.
    static inline auto& SetUserId = *new Event<void(const Text& playerId)>;

    /// The company whose video a player watches for a reward.
    enum class AdPartner { AppLovin, AdMob, IronSource, Tapjoy, Fyber };
    static inline auto& OnRequestAds = *new Event<void(AdPartner)>;
    static inline auto& OnBeginAds = *new Event<void(AdPartner)>;
    static inline auto& OnFinishAds = *new Event<void(AdPartner)>;
};

}  // namespace talvenor
