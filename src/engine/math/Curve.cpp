#include "engine/math/Curve.h"

#include <algorithm>

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CurveKey, MEMBERS(time, value, inTangent, outTangent, inWeight, outWeight));
DESCRIBE(Curve, MEMBERS(keys));

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    auto to = std::ranges::upper_bound(keys, time, {}, &CurveKey::time);
    if (to == keys.begin()) return to->value;
    const CurveKey& a = to[-1];
    if (to == keys.end()) return a.value;
    const CurveKey& b = *to;

    float length = b.time - a.time, share = (time - a.time) / length;
    float leaving = a.outWeight > 0 ? a.outWeight : 1 / 3.0f;
    float arriving = 1 - (b.inWeight > 0 ? b.inWeight : 1 / 3.0f);
    auto bezier = [](float p0, float p1, float p2, float p3, float t) {
        float u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    };
    if (a.outWeight > 0 || b.inWeight > 0) {  // with weights, time isn't linear either: search the parameter
        float low = 0, high = 1;
        for (int i = 0; i < 20; ++i) {
            float middle = (low + high) / 2;
            (bezier(0, leaving, arriving, 1, middle) < share ? low : high) = middle;
        }
        share = (low + high) / 2;
    }
    return bezier(a.value, a.value + a.outTangent * leaving * length,
                  b.value - b.inTangent * (1 - arriving) * length, b.value, share);
}

}  // namespace talvenor
