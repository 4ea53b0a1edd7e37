#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

struct SmoothingData {
    float target = 0, strength = 0;
    float value = 0;
};

/// Ways to come nearer to a target, a step at a time.
namespace Smoothing {
inline float Exponential(const SmoothingData& data) {
    return data.value + (data.target - data.value) * 0.01f;
}
inline float LowPass(const SmoothingData& data) {
    return data.value + (data.target - data.value) * data.strength;
}
}  // namespace Smoothing

/// A value that GoTo changes smoothly, a little with each fixed step.
class Interpolator : public Component {
public:
    using Function = float (*)(const SmoothingData&);

    float val = 0, maxValue = 1;
    Text description;

    float Value() const { return val; }
    void SetValue(float value) { val = value; }
    float NormalizedValue() const { return val / maxValue; }
    void SetNormalizedValue(float value) { val = value * maxValue; }

    void GoTo(const SmoothingData& data, Function smoothing);
    void OnFixedStep() override;

private:
    bool interpolating_ = false;
    SmoothingData data_;
    Function smoothing_ = nullptr;
};

/// Shows an animation at the moment that a value gives, in seconds or, with `normalize`, as a fraction of the
/// value's maximum.
class AnimationInterpolator : public Component {
public:
    bool normalize = false;
    Ref<Interpolator> interpolator;

    void OnFirstFrame() override;
    void OnFrame() override;
};

}  // namespace talvenor
