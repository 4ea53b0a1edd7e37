#pragma once

#include <functional>

namespace talvenor {

class Component;

/// Rewards that screens give for watching a video.
namespace VideoReward {

/// Calls `claim` for each video that the player watches, until the screen is hidden. If the connection is
/// lost, `claim` waits until the game has reconnected.
void ClaimWhenWatched(Component& screen, std::function<void()> claim);

/// Shows a video, or says that none is ready.
void Watch();

}  // namespace VideoReward
}  // namespace talvenor
