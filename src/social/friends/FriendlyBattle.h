#pragma once

#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// A fight against another player's arena defence or, if he has none, his campaign team. It costs nothing and
/// brings nothing.
struct FriendlyBattle {
    static void Open(const PublicPlayer& opponent);
};

}  // namespace talvenor
