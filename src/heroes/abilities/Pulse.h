#pragma once

namespace talvenor {

/// What happens every so often while something lasts, for the first time at its beginning.
class Pulse {
public:
    /// Whether the next beat is due, so many seconds after the beginning. One at most each time.
    bool IsDue(float time, float interval) {
        if (time < interval * static_cast<float>(beats_)) return false;
        ++beats_;
        return true;
    }

private:
    int beats_ = 0;
};

}  // namespace talvenor
