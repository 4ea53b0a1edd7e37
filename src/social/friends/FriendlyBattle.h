#pragma once

#include "engine/core/Ref.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

/// A fight against another player's arena defence or, if he has none, his campaign team. It costs nothing and
/// brings nothing.
struct FriendlyBattle {
    /// Does nothing if the player has left the screen when the opponent's team arrives. `visit` is the
    /// screen's Visit().
    static void Open(const PublicPlayer& opponent, const Ref<Object>& visit);
};

}  // namespace talvenor
