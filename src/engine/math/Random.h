#pragma once

#include <cstdint>
#include <span>

#include "engine/math/Vector.h"

namespace talvenor {

/// A source of random numbers that draws the same on every build. Random::Battle() is the one that decides
/// fights; whatever must not disturb them has its own. A source without a seed draws the same after each
/// start of the program. Use one only for visual effects, because players notice a choice that is always the
/// same.
class Random {
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }
    void Seed(uint64_t seed);

    uint64_t Bits();
    /// Float includes both ends. Int returns `low` to `high` - 1, or `low` if they are equal.
    float Float(float low = 0, float high = 1);
    int Int(int low, int high);
    bool Coin() { return Bits() >> 63; }
    Vector2 InUnitCircle();
    void Fill(std::span<uint8_t> bytes);

    /// The shared source of the battle. Tests and the headless program seed it.
    static Random& Battle();

private:
    uint64_t state_[2];
};

}  // namespace talvenor
