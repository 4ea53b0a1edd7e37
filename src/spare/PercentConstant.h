#pragma once

#include "engine/math/Random.h"

namespace talvenor {

/// A chance in a battle, as a share of 1 or in percent points below 101.
struct PercentConstant {
    static constexpr int iPERCENT = 101;
    static constexpr float fPERCENT = 1;
    static bool IsRandom(float share) { return Random::Battle().Float() <= share; }
    static bool IsRandom(int percent) { return Random::Battle().Int(0, iPERCENT) < percent; }
};

}  // namespace talvenor
