#pragma once

namespace talvenor {

/// How far the player has come with bounties.
struct BountyHunter {
    int level = 1;
};

}  // namespace talvenor
