/*
 * Keeps an account of time: Update takes the frame's length off credit_, and Step adds a step's
 * length for each call, until the account is no longer negative or the frame's real time is used
 * up.
 */
#include "foundation/CustomFixedUpdate.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Guard.h"
#include "engine/time/Clock.h"

namespace talvenor {

CustomFixedUpdate::CustomFixedUpdate(float timeStep, Callback callback, Callback lateCallback,
                                     float maxAllowedTimeStep)
    : MaxAllowedTimeStep(maxAllowedTimeStep),
      step_(timeStep),
      callback_(std::move(callback)),
      lateCallback_(std::move(lateCallback)) {
    if (!callback_) throw std::invalid_argument("CustomFixedUpdate needs a valid callback");
    // Written this way round, the check also rejects NaN.
    if (!(timeStep > 0)) throw std::invalid_argument("TimeStep needs to be greater than 0");
}

CustomFixedUpdate::CustomFixedUpdate(Callback callback, Callback lateCallback, float stepsPerSecond,
                                     float maxAllowedTimeStep)
    : CustomFixedUpdate(1 / stepsPerSecond, std::move(callback), std::move(lateCallback),
                        maxAllowedTimeStep) {}

// The lower bound keeps each step moving the account, so that Update's loop can end.
void CustomFixedUpdate::SetDeltaTime(float seconds) { step_ = std::max(seconds, 0.000001f); }

void CustomFixedUpdate::Update() { Update(Clock::FrameTime()); }

void CustomFixedUpdate::Update(float deltaTime) {
    constexpr double kRounding = 1e-6;  // rounding errors of many steps may add up to this
    // With steps of 0.01, a first frame of 0.025 makes 3 steps and leaves 0.005; a second one
    // makes 2.
    credit_ -= deltaTime;
    double end = Clock::RealTime() + MaxAllowedTimeStep;
    while (credit_ < -kRounding && (MaxAllowedTimeStep <= 0 || Clock::RealTime() < end)) Step();
}

/// Counts a step even if its callback fails, or else each later frame would repeat the failed step.
void CustomFixedUpdate::Step() {
    Guarded("CustomFixedUpdate", [this] { callback_(step_); });
    if (lateCallback_) Guarded("CustomFixedUpdate", [this] { lateCallback_(step_); });
    credit_ += step_;
}

}  // namespace talvenor
