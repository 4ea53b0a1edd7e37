#pragma once

#include <cmath>
#include <cstdint>
#include <limits>
#include <numbers>

namespace talvenor {

inline constexpr float kPi = std::numbers::pi_v<float>;

namespace detail {
/// Converts a float to an int, rounded towards 0. What lies out of range becomes the nearest int, and NaN
/// becomes 0.
inline int32_t Saturate(float x) {
    if (!(x > -2147483648.0f)) return std::isnan(x) ? 0 : std::numeric_limits<int32_t>::min();
    return x < 2147483648.0f ? static_cast<int32_t>(x) : std::numeric_limits<int32_t>::max();
}
}  // namespace detail

// Four ways to convert a float to an int. Different rules of the game need different ones.
inline int32_t RoundHalfEven(float x) { return detail::Saturate(std::nearbyint(x)); }
inline int32_t CeilToInt(float x) { return detail::Saturate(std::ceil(x)); }
inline int32_t FloorToInt(float x) { return detail::Saturate(std::floor(x)); }
inline int32_t TruncToInt(float x) { return detail::Saturate(x); }

/// Returns the sum of two numbers, limited to the range of an int.
inline int32_t SaturatedSum(int64_t a, int64_t b) {
    int64_t sum = a + b;
    return static_cast<int32_t>(sum > INT32_MAX ? INT32_MAX : sum < INT32_MIN ? INT32_MIN : sum);
}

/// Rounds to a number of decimals, with halves to even. Calculates in double precision.
inline float RoundToDecimals(float x, int decimals) {
    double power = std::pow(10.0, decimals);
    return static_cast<float>(std::nearbyint(static_cast<double>(x) * power) / power);
}

}  // namespace talvenor
