#pragma once

#include <functional>

#include "engine/core/Event.h"

namespace talvenor {

/// What a screen gives for a video that the player watches.
class VideoReward {
public:
    ~VideoReward() { Stop(); }

    /// From now on `claim` runs for each video that was watched. The line may have been cut meanwhile, and
    /// that closes screens: then it runs when the player is back, whether the screen still exists or not.
    void Await(std::function<void()> claim);
    void Stop();

    /// Shows a video, or says that none is ready.
    static void Watch();

private:
    Subscription watched_;
};

}  // namespace talvenor
