#pragma once

#include <functional>

#include "engine/core/Event.h"

namespace talvenor {

/// Runs the game frame by frame. Order within a frame: input, delayed steps, fixed steps, first frames,
/// frames, routines and tweens, late frames, drawing, end-of-frame waits, freeing of destroyed objects.
class Loop {
public:
    /// Runs one frame that takes `seconds` of real time. The clock's time scale applies to it.
    static void Frame(double seconds);
    /// Runs frames of 1/60 s for `seconds`. Used by tests and the headless program.
    static void Run(double seconds);
    /// Runs one frame as long as the real time since the last one, but at most 0.25 s. Used by the window.
    /// Time before a call of SkipRealTime doesn't count.
    static void LiveFrame();
    static void SkipRealTime();

    /// Runs one step of something that moves inside the frames at its own pace, such as a battle. Afterwards
    /// routines that wait for NextStep() go on.
    static void Step(const std::function<void()>& step);

    /// Asks every component to end its work, then takes the scene down.
    static void Quit();
    static bool IsQuitting();
    /// Resets everything: no scene, no steps waiting, clock at zero. For tests.
    static void Reset();
    /// Raised by Reset, so that code which keeps things outside the scene lets go of them.
    static Event<void()>& OnReset();

    /// Raised in each frame for layers above the scene: input first, drawing after the late frames.
    static Event<void()>& OnInput();
    static Event<void()>& OnDraw();
};

}  // namespace talvenor
