#pragma once

#include <vector>

#include "StoredPlayer.h"

namespace talvenor::backend {

class PlayerStore;

/// What others are to a player, as `StoredPlayer::friends` says.
struct Relations {
    /// Returns NOT_EXIST if there is no relation.
    static FriendStatus Of(const StoredPlayer& player, std::string_view other) {
        const FriendStatus* status = player.friends.Find(other);
        return status ? *status : FriendStatus::NOT_EXIST;
    }
    static int Count(const StoredPlayer& player, FriendStatus status);
    static std::vector<StoredPlayer*> FriendsOf(const StoredPlayer& player, PlayerStore& players);
};

}  // namespace talvenor::backend
