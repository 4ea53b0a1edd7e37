#pragma once

#include "engine/math/Random.h"

namespace talvenor {

/// Draws a random result by a chance: a fraction of 1, or a percentage. A percentage is compared with a
/// number from 0 to 100, so even 100 percent may fail.
struct PercentConstant {
    static constexpr int iPERCENT = 101;
    static constexpr float fPERCENT = 1;
    static bool IsRandom(float share) { return Random::Battle().Chance(100 * share); }
    static bool IsRandom(int percent) { return Random::Battle().Int(0, iPERCENT) < percent; }
};

}  // namespace talvenor
