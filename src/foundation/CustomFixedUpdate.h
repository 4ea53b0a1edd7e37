#pragma once

#include <functional>

namespace talvenor {

/// Calls a callback in steps of equal length, however long the frames are. A step runs as soon as any part of
/// it is due, so the steps are up to one step ahead of the frames.
class CustomFixedUpdate {
public:
    using Callback = std::function<void(float deltaTime)>;

    /// `maxAllowedTimeStep` is how many real seconds a frame may spend on catching up; later frames make the
    /// remaining steps. 0 means no limit. Throws if there is no callback, or if the length of a step isn't
    /// positive.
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
