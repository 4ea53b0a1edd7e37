#pragma once

#include <memory>

namespace talvenor {

struct BossChallenge;

/// The boss that an exploration has woken up.
struct PopupBossApproachParam {
    std::shared_ptr<BossChallenge> BossInfo;
};

}  // namespace talvenor
