#pragma once

#include <cmath>

#include "engine/math/Numbers.h"

namespace talvenor::GameMath {

/// Limits a value to a range. If `min` is above `max`, a value below `min` gives `min`, and any other value
/// gives `max`.
constexpr int Clamp(int value, int min, int max) { return value < min ? min : value > max ? max : value; }
constexpr float Clamp(float value, float min, float max) {
    return value < min ? min : value > max ? max : value;
}
inline int CeilToInt(float value) { return talvenor::CeilToInt(value); }
inline float Pow(float value, float p) { return std::pow(value, p); }

}  // namespace talvenor::GameMath
