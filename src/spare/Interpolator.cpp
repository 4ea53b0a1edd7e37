/*
 * Moves a value towards a target and shows an animation at the matching place. GoTo only stores
 * the target, OnFixedStep does the moving, and AnimationInterpolator reads the value each frame.
 */
#include "spare/Interpolator.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(Interpolator, MEMBERS(val, maxValue, description));
DESCRIBE(AnimationInterpolator, MEMBERS(normalize, interpolator));

void Interpolator::GoTo(const SmoothingData& data, Function smoothing) {
    smoothing_ = smoothing;
    data_ = data;
    interpolating_ = true;
}

void Interpolator::OnFixedStep() {
    if (!interpolating_) return;
    // The tolerance grows with the numbers: 0.000001 up to 1, but 0.001 at 1000, where floats are
    // coarser.
    if (std::abs(data_.target - val) <= 1e-6f * std::max({1.0f, std::abs(data_.target), std::abs(val)})) {
        interpolating_ = false;
        return;
    }
    // Starts from the current value, so a SetValue in between counts.
    data_.value = val;
    val = smoothing_(data_);
}

void AnimationInterpolator::OnFirstFrame() {
    // Stops the animation's own progress, since OnFrame sets the position.
    if (auto* animator = Owner().Get<Animator>()) animator->speed = 0;
}

void AnimationInterpolator::OnFrame() {
    auto* animator = Owner().Get<Animator>();
    if (!animator || !interpolator) return;
    float length = animator->Length();
    // In a 2-second animation, a value of 0.5 gives 0.25.
    float share = normalize    ? interpolator->NormalizedValue()
                  : length > 0 ? interpolator->Value() / length
                               : 0;
    animator->Play(animator->State(), 0, share);
}

}  // namespace talvenor
