#pragma once

#include <cstdint>
#include <memory>

#include "model/items/BossItemRate.h"

namespace talvenor {
struct GiftPack;
}

namespace talvenor::backend {

/// Rewards for the bosses of clans and friends.
struct BossRewards {
    /// Returns gems, gold and clan coins for a fight, and a drop for each chest that the damage has won.
    static std::shared_ptr<GiftPack> ForDamage(int64_t damage, const List<BossItemRate>& drops);
    /// Adds a random drop, by the drop rates; nothing if the list is empty.
    static void AddOneOf(GiftPack& reward, const List<BossItemRate>& drops);
};

}  // namespace talvenor::backend
