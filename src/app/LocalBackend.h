#pragma once

#include <string>

namespace talvenor {

/// The servers of this machine: talvenor-backend, the program beside this one. It sees the other end of its
/// input close, and so it ends with the game, even with one that crashes.
class LocalBackend {
public:
    /// Returns once it listens. Throws with the end of its log when it doesn't.
    LocalBackend();
    ~LocalBackend();
    LocalBackend(const LocalBackend&) = delete;

    const std::string& Url() const { return url_; }

private:
    int input_ = -1, process_ = 0;
    std::string url_;
};

}  // namespace talvenor
