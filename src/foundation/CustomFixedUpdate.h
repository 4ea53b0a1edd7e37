#pragma once

#include <functional>

namespace talvenor {

/// Turns frames of any length into steps of one length. A step runs as soon as any part of it is due, so what
/// it drives is up to one step ahead of the frames.
class CustomFixedUpdate {
public:
    using Callback = std::function<void(float deltaTime)>;

    /// With a budget of real seconds a frame stops catching up when they are used up, and leaves the rest to
    /// the next one. Throws when there is no callback, or a step of no length.
    CustomFixedUpdate(float timeStep, Callback callback, Callback lateCallback, float maxAllowedTimeStep = 0);
    CustomFixedUpdate(Callback callback, Callback lateCallback, float stepsPerSecond = 100,
                      float maxAllowedTimeStep = 0);

    float DeltaTime() const { return step_; }
    void SetDeltaTime(float seconds);
    float UpdateRate() const { return 1 / step_; }
    void SetUpdateRate(float stepsPerSecond) { SetDeltaTime(1 / stepsPerSecond); }

    float MaxAllowedTimeStep = 0;

    void Update(float deltaTime);
    /// By the length of this frame.
    void Update();

private:
    void Step();

    float step_;
    double credit_ = 0;  // how far the steps are ahead of the frames
    Callback callback_, lateCallback_;
};

}  // namespace talvenor
