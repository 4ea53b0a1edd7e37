#pragma once

#include <cstdint>
#include <memory>

#include "model/items/BossItemRate.h"

namespace talvenor {
struct GiftPack;
}

namespace talvenor::backend {

/// What the bosses of clans and friends are worth.
struct BossRewards {
    /// With a draw for each chest that the damage has won.
    static std::shared_ptr<GiftPack> ForDamage(int64_t damage, const List<BossItemRate>& drops);
    /// Draws by the rates; nothing from an empty list.
    static void AddOneOf(GiftPack& reward, const List<BossItemRate>& drops);
};

}  // namespace talvenor::backend
