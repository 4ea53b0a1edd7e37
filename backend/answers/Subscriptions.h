#pragma once

namespace talvenor {
struct GiftPack;
}

namespace talvenor::backend {

struct StoredPlayer;

/// What a subscriber gets on top of a reward, as entries of their own: a share of its gold and its like.
void AddSubscribersShare(GiftPack& reward, const StoredPlayer& player);

}  // namespace talvenor::backend
