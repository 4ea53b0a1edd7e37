#pragma once

namespace talvenor {

/// The beats of something that is repeated at an interval. The first one is due at the beginning.
class Pulse {
public:
    /// True if another beat is due, `time` seconds after the beginning. Counts at most one beat in each call.
    bool IsDue(float time, float interval) {
        if (time < interval * static_cast<float>(beats_)) return false;
        ++beats_;
        return true;
    }

private:
    int beats_ = 0;
};

}  // namespace talvenor
