#pragma once

#include <functional>

namespace talvenor {

class Component;

/// What a screen gives for a video that the player watches.
namespace VideoReward {

/// Until the screen is hidden `claim` runs for each video that was watched. The line may have been cut
/// meanwhile, and that closes screens: then it runs when the player is back, whether the screen still exists
/// or not.
void Await(Component& screen, std::function<void()> claim);

/// Shows a video, or says that none is ready.
void Watch();

}  // namespace VideoReward
}  // namespace talvenor
