#pragma once

#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// A fight against the team that another player defends the arena with, or else the one of the campaign. It
/// costs nothing and brings nothing.
struct FriendlyBattle {
    static void Open(const PublicPlayer& opponent);
};

}  // namespace talvenor
