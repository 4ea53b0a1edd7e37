#include "engine/math/Random.h"

namespace talvenor {

void Random::Seed(uint64_t seed) {
    for (uint64_t& word : state_) {  // splitmix64 spreads any seed, 0 included
        uint64_t z = seed += 0x9E3779B97F4A7C15ull;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9ull;
        z = (z ^ z >> 27) * 0x94D049BB133111EBull;
        word = z ^ z >> 31;
    }
}

uint64_t Random::Bits() {  // xoroshiro128++
    auto rotate = [](uint64_t x, int k) { return x << k | x >> (64 - k); };
    uint64_t a = state_[0], b = state_[1];
    uint64_t result = rotate(a + b, 17) + a;
    b ^= a;
    state_[0] = rotate(a, 49) ^ b ^ b << 21;
    state_[1] = rotate(b, 28);
    return result;
}

float Random::Float(float low, float high) {
    constexpr double kSteps = (1 << 24) - 1;
    double share = static_cast<double>(Bits() >> 40) / kSteps;
    return static_cast<float>(low + (static_cast<double>(high) - low) * share);
}

bool Random::Chance(float percent) {
    const float drawn = Float(0, 100);
    return drawn < percent || percent >= 100;
}

int Random::Int(int low, int high) {
    if (high <= low) return low;
    uint64_t count = static_cast<uint64_t>(static_cast<int64_t>(high) - low);
    return static_cast<int>(low + static_cast<int64_t>((Bits() >> 32) * count >> 32));
}

Vector2 Random::InUnitCircle() {
    for (;;) {
        Vector2 point{Float(-1, 1), Float(-1, 1)};
        if (point.x * point.x + point.y * point.y <= 1) return point;
    }
}

void Random::Fill(std::span<uint8_t> bytes) {
    for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(Bits() >> 56);
}

Random& Random::Battle() {
    static Random random;
    return random;
}

}  // namespace talvenor
