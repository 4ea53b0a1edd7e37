#pragma once

namespace talvenor {
struct GiftPack;
}

namespace talvenor::backend {

struct StoredPlayer;

/// Adds a subscriber's bonus to a reward, as separate entries: a share of its gold and similar things.
void AddSubscriberBonus(GiftPack& reward, const StoredPlayer& player);

}  // namespace talvenor::backend
