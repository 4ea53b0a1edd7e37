#pragma once

#include <string>

namespace talvenor {

/// Runs the servers on this machine: talvenor-backend, a program in the same folder as the game. It ends when
/// its standard input closes, so it ends with the game, even if the game crashes.
class LocalBackend {
public:
    /// Starts the servers, and returns once they listen. If that fails, throws an exception that says why.
    LocalBackend();
    ~LocalBackend();
    LocalBackend(const LocalBackend&) = delete;

    const std::string& Url() const { return url_; }
    /// Returns false once the servers have ended. Only another LocalBackend starts them again.
    bool IsRunning() const;

private:
    int input_ = -1, process_ = 0;
    std::string url_;
};

}  // namespace talvenor
