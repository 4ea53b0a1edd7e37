#pragma once

#include <cstdint>
#include <span>

#include "engine/math/Vector.h"

namespace talvenor {

/// A source of random numbers, which are the same in every build. Random::Battle() decides fights. Code that
/// must not influence them uses a source of its own. A source without a seed returns the same numbers after
/// each start of the program. This is fine for effects, but players notice any other choice that is always
/// the same.
class Random {
public:
    explicit Random(uint64_t seed = 1) { Seed(seed); }
    void Seed(uint64_t seed);

    uint64_t Bits();
    /// Return a random number. Float includes both ends. Int returns `low` to `high` - 1, or `low` if `high`
    /// isn't greater.
    float Float(float low = 0, float high = 1);
    int Int(int low, int high);
    /// Returns true in `percent` of 100 cases.
    bool Chance(float percent);
    bool Coin() { return Bits() >> 63; }
    Vector2 InUnitCircle();
    void Fill(std::span<uint8_t> bytes);

    /// Returns the source that all code of the battle shares. Programs and tests set its seed.
    static Random& Battle();

private:
    uint64_t state_[2];
};

}  // namespace talvenor
