#pragma once

#include <functional>

namespace talvenor {

class Component;

/// What a screen gives for a video that the player watches.
namespace VideoReward {

/// Calls `claim` for each video that is watched until the screen is hidden. If the connection is lost during
/// the video, which closes screens, `claim` runs after the reconnection, even if the screen is gone.
void Await(Component& screen, std::function<void()> claim);

/// Shows a video, or says that none is ready.
void Watch();

}  // namespace VideoReward
}  // namespace talvenor
