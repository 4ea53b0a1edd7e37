#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Videos that the player watches for a reward. On a computer there are none, unless the setting
/// "ads.rewarded" names a reward: then each counts as watched at once. Code for a platform derives from this
/// and replaces Instance().
class RewardedAds {
public:
    RewardedAds();
    virtual ~RewardedAds() = default;

    /// Returns whether this installation can show videos at all.
    virtual bool IsAvailable() const;
    virtual bool IsReady() const { return IsAvailable(); }
    /// Fetches the next video.
    void Load();
    void Show();

    /// Raised on the main thread when the player has earned a reward.
    Event<void(const Text& label, int amount)> OnReceivedReward;

    static std::unique_ptr<RewardedAds>& Instance();

protected:
    virtual void Fetch() {}
    virtual void Play();
};

}  // namespace talvenor
