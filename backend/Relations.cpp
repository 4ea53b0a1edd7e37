#include "Relations.h"

#include <algorithm>

#include "PlayerStore.h"

namespace talvenor::backend {

int Relations::Count(const StoredPlayer& player, FriendStatus status) {
    return static_cast<int>(
        std::ranges::count_if(player.friends, [&](const auto& entry) { return entry.second == status; }));
}

std::vector<StoredPlayer*> Relations::FriendsOf(const StoredPlayer& player, PlayerStore& players) {
    std::vector<StoredPlayer*> friends;
    for (const auto& [id, status] : player.friends)
        if (StoredPlayer* other = status == FriendStatus::FRIEND ? players.Find(id) : nullptr)
            friends.push_back(other);
    return friends;
}

}  // namespace talvenor::backend
