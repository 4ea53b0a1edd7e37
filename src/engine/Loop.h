#pragma once

#include <functional>

#include "engine/core/Event.h"

namespace talvenor {

/// Runs the game frame by frame. Within a frame: input, delayed steps, fixed steps, first frames, frames,
/// routines and tweens, late frames, drawing, end-of-frame waits, and the objects that were destroyed go.
class Loop {
public:
    /// One frame of so many real seconds. The clock's time scale applies to it.
    static void Frame(double seconds);
    /// Frames of 1/60 s until so much time has passed: what tests and the headless program use.
    static void Run(double seconds);
    /// One frame as long as the time that has really passed since the last one: what the window uses. After a
    /// rest the game goes on where it was. What has passed before SkipRealTime doesn't count at all.
    static void LiveFrame();
    static void SkipRealTime();

    /// One step of what moves inside the frames at a pace of its own, such as a battle. Afterwards the
    /// routines go on that wait for NextStep().
    static void Step(const std::function<void()>& step);

    /// Asks every component to end its work, then takes the scene down.
    static void Quit();
    static bool IsQuitting();
    /// Back to the first moment: no scene, no steps waiting, clock at zero. For tests.
    static void Reset();
    /// Where whoever keeps something outside the scene lets go of it during a reset.
    static Event<void()>& OnReset();

    /// Where layers above the scene take part in each frame (input before everything, drawing after).
    static Event<void()>& OnInput();
    static Event<void()>& OnDraw();
};

}  // namespace talvenor
