#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"

namespace talvenor {

/// The clock for all code of the game. Time() and UnscaledTime() stand still during a frame (engine/Loop.h).
class Clock {
public:
    /// Return the scaled seconds since the start, and the length of this frame. During a fixed step,
    /// FrameTime returns the length of that step. Store points in time as doubles. With floats, figures would
    /// move in jerks once the game has been open for days.
    static double Time() { return state.time; }
    static float FrameTime() { return state.frameTime; }
    /// Return the same values in unscaled time.
    static double UnscaledTime() { return state.unscaledTime; }
    static float UnscaledFrameTime() { return state.unscaledFrameTime; }
    /// Returns the unscaled time. If the loop runs in real time, it also advances during a frame.
    static double RealTime();
    static int64_t Frame() { return state.frame; }

    static float FixedStep() { return 0.02f; }
    /// Returns how many fixed steps there have been, including the current one.
    static int64_t FixedSteps() { return state.fixedSteps; }
    /// Returns how many steps Loop::Step has run, including the current one.
    static int64_t Steps() { return state.steps; }

    /// Returns true if a due time has come. Frames rarely add up to whole seconds, so a millionth of a second
    /// too early counts.
    static bool IsDue(double due, double now) { return due <= now + 1e-6; }

    /// Returns the speed of scaled time: 0 is stopped, 1 is normal, 2 is double speed.
    static float TimeScale() { return state.timeScale; }
    static void SetTimeScale(float scale);

    /// Returns the date and time: that of the device, in UTC, unless SetUtcNow has set another one.
    static DateTime UtcNow();
    /// Sets the date and time, which then advance with the frames. The zero date switches back to the
    /// device's clock.
    static void SetUtcNow(DateTime now);

private:
    friend class Loop;
    struct State {
        double time = 0, unscaledTime = 0;
        float frameTime = 0, unscaledFrameTime = 0;
        float timeScale = 1;
        int64_t frame = 0, fixedSteps = 0, steps = 0;
        double liveSince = 0;  // device's time at the last RunRealTimeFrame or SkipRealTime; 0: none
        DateTime calendar;     // as SetUtcNow has set it; zero: the device's date
        double calendarSetAt = 0;
    };
    static double DeviceTime();
    static State state;
};

}  // namespace talvenor
