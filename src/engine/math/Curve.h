#pragma once

#include "engine/values/List.h"

namespace talvenor {

/// A point of a curve, with the curve's slope before and after it. A weight says how far the slope reaches
/// towards the neighbouring point, as a fraction of the way; 0 stands for the usual third.
struct CurveKey {
    float time = 0, value = 0;
    float inTangent = 0, outTangent = 0;
    float inWeight = 0, outWeight = 0;
};

/// A smooth line through keys, which are in order of time. Before the first key and after the last one the
/// value stays constant. Without keys it is 0.
struct Curve {
    List<CurveKey> keys = kEmpty;

    Curve() = default;
    Curve(std::initializer_list<CurveKey> keys) : keys(keys) {}
    float At(float time) const;
};

}  // namespace talvenor
