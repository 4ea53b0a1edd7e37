#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"

namespace talvenor {

/// The one clock behind every notion of time. Nothing moves while a frame runs; the window's loop, a test or
/// the headless program moves it by running frames (engine/Loop.h).
class Clock {
public:
    /// Scaled seconds since the start, and the length of this frame. In code resumed on a fixed step the
    /// frame time is that step. Keep moments as doubles: in floats, figures move in jerks once the game has
    /// been open for days.
    static double Time() { return state.time; }
    static float FrameTime() { return state.frameTime; }
    /// The same without the time scale.
    static double UnscaledTime() { return state.unscaledTime; }
    static float UnscaledFrameTime() { return state.unscaledFrameTime; }
    /// Seconds of real time since the start, which also pass during a long frame. When the clock is driven by
    /// hand this is the unscaled time, so that a battle in a test ends the same however fast it is run.
    static double RealTime();
    static int64_t Frame() { return state.frame; }

    static float FixedStep() { return 0.02f; }
    /// How many fixed steps there have been, with the one that is running.
    static int64_t FixedSteps() { return state.fixedSteps; }
    /// The same for the steps that something makes inside the frames at its own pace: see Loop::Step.
    static int64_t Steps() { return state.steps; }

    /// True if a due time has come. Frames rarely add up to whole seconds, so a millionth of a second too
    /// early counts.
    static bool HasCome(double due, double now) { return due <= now + 1e-6; }

    /// 0 stands still, 1 is normal, 2 is double speed.
    static float TimeScale() { return state.timeScale; }
    static void SetTimeScale(float scale);

    /// The calendar: the device's UTC clock, unless a test has set another one.
    static DateTime UtcNow();
    /// Sets the calendar; from then on it moves with the frames. The zero date returns to the device's.
    static void SetUtcNow(DateTime now);

private:
    friend class Loop;
    struct State {
        double time = 0, unscaledTime = 0;
        float frameTime = 0, unscaledFrameTime = 0;
        float timeScale = 1;
        int64_t frame = 0, fixedSteps = 0, steps = 0;
        double liveSince = 0;  // the device's time at the last frame; 0 while driven by hand
        DateTime calendar;     // as set, and when; the zero date follows the device
        double calendarSetAt = 0;
    };
    static double DeviceTime();
    static State state;
};

}  // namespace talvenor
