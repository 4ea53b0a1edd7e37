#pragma once

#include "engine/values/List.h"

namespace talvenor {

/// A point of a curve, with how steeply the curve arrives and leaves. A weight says how far that steepness
/// reaches into the stretch beside it; 0 stands for the usual third.
struct CurveKey {
    float time = 0, value = 0;
    float inTangent = 0, outTangent = 0;
    float inWeight = 0, outWeight = 0;
};

/// A smooth line through keys in order of time. Before the first and after the last it stays at their value;
/// without keys it is 0.
struct Curve {
    List<CurveKey> keys = kEmpty;

    Curve() = default;
    Curve(std::initializer_list<CurveKey> keys) : keys(keys) {}
    float At(float time) const;
};

}  // namespace talvenor
