#pragma once

namespace talvenor {

/// Counts the repetitions of something that happens at a fixed interval. The first one is due at once.
class Pulse {
public:
    /// Returns true if the next repetition is due, `time` seconds after the beginning. Each call counts at
    /// most one.
    bool IsDue(float time, float interval) {
        if (time < interval * static_cast<float>(beats_)) return false;
        ++beats_;
        return true;
    }

private:
    int beats_ = 0;
};

}  // namespace talvenor
