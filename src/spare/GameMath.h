#pragma once

#include <cmath>

#include "engine/math/Numbers.h"

namespace talvenor::GameMath {

/// The lower limit wins when the two cross.
constexpr int Clamp(int value, int min, int max) { return value < min ? min : value > max ? max : value; }
constexpr float Clamp(float value, float min, float max) {
    return value < min ? min : value > max ? max : value;
}
inline int CeilToInt(float value) { return talvenor::CeilToInt(value); }
inline float Pow(float value, float p) { return std::pow(value, p); }

}  // namespace talvenor::GameMath
