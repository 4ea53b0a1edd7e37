#pragma once

#include <functional>

#include "engine/core/Event.h"

namespace talvenor {

/// Runs the game frame by frame. Order within a frame: input, results of other threads, delayed calls, fixed
/// steps, frames, routines and tweens, late frames, drawing, end-of-frame waits, freeing of destroyed
/// objects.
class Loop {
public:
    /// Runs one frame that lasts `seconds`, to which the clock's time scale applies.
    static void Frame(double seconds);
    /// Runs frames of 1/60 s for `seconds`.
    static void Run(double seconds);
    /// Runs one frame as long as the real time since the last one, but at most 0.25 s. Time before a call of
    /// SkipRealTime doesn't count.
    static void RunRealTimeFrame();
    static void SkipRealTime();

    /// Runs a step of code that has its own steps within a frame, such as a battle. Afterwards, routines that
    /// wait for NextStep() continue.
    static void Step(const std::function<void()>& step);

    /// Calls the OnQuit hooks of the scene, and then destroys it. During a frame, this waits until the frame
    /// has ended.
    static void Quit();
    static bool IsQuitting();
    /// Resets the engine, for example between two tests: destroys the scene, drops delayed calls and sets the
    /// clock to zero.
    static void Reset();
    /// Returns the event that Reset raises, so that code can drop what it keeps outside the scene.
    static Event<void()>& OnReset();

    /// Return the events of each frame for input, which comes first, and for drawing, which comes after the
    /// late frames.
    static Event<void()>& OnInput();
    static Event<void()>& OnDraw();
};

}  // namespace talvenor
