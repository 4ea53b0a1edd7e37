#pragma once

#include <functional>

namespace talvenor {

/// Turns frames of any length into steps of one length. A step runs as soon as any part of it is due, so what
/// it drives is up to one step ahead of the frames.
class CustomFixedUpdate {
public:
    using Callback = std::function<void(float deltaTime)>;

    /// `maxAllowedTimeStep` is how many real seconds a frame may spend on catching up; the rest is left to
    /// the next frames. 0 is no limit. Throws if there is no callback, or a step has no length.
    CustomFixedUpdate(float timeStep, Callback callback, Callback lateCallback, float maxAllowedTimeStep = 0);
    CustomFixedUpdate(Callback callback, Callback lateCallback, float stepsPerSecond = 100,
                      float maxAllowedTimeStep = 0);

    float DeltaTime() const { return step_; }
    void SetDeltaTime(float seconds);
    float UpdateRate() const { return 1 / step_; }
    void SetUpdateRate(float stepsPerSecond) { SetDeltaTime(1 / stepsPerSecond); }

    float MaxAllowedTimeStep = 0;

    void Update(float deltaTime);
    /// Advances by the length of this frame.
    void Update();

private:
    void Step();

    float step_;
    double credit_ = 0;  // how far the steps are ahead of the frames
    Callback callback_, lateCallback_;
};

}  // namespace talvenor
