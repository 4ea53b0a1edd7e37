#pragma once

#include "engine/math/Random.h"

namespace talvenor {

/// Draws by a chance, which is a share of 1 or a number of per cent. These are counted out of 101, so even
/// 100 per cent may fail.
struct PercentConstant {
    static constexpr int iPERCENT = 101;
    static constexpr float fPERCENT = 1;
    static bool IsRandom(float share) { return Random::Battle().Float() <= share; }
    static bool IsRandom(int percent) { return Random::Battle().Int(0, iPERCENT) < percent; }
};

}  // namespace talvenor
