#pragma once

#include "engine/core/Event.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Events that the publisher's campaigns follow. Code that talks to them listens here.
struct PublisherSdkAPI {
    /// After every login.
    static inline auto& SetUserId = *new Event<void(const Text& playerId)>;

    /// The company whose video a player watches for a reward.
    enum class AdPartner { AppLovin, AdMob, IronSource, Tapjoy, Fyber };
    static inline auto& OnRequestAds = *new Event<void(AdPartner)>;
    static inline auto& OnBeginAds = *new Event<void(AdPartner)>;
    static inline auto& OnFinishAds = *new Event<void(AdPartner)>;
};

}  // namespace talvenor
