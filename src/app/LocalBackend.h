#pragma once

#include <string>

namespace talvenor {

/// The servers of this machine: runs talvenor-backend, the program beside this one. It ends when its input
/// closes, so it ends with the game even if that crashes.
class LocalBackend {
public:
    /// Starts the servers, and returns once they listen. Throws the end of their log if they don't.
    LocalBackend();
    ~LocalBackend();
    LocalBackend(const LocalBackend&) = delete;

    const std::string& Url() const { return url_; }
    /// Returns false once the servers have crashed. Only another LocalBackend starts them again.
    bool IsRunning() const;

private:
    int input_ = -1, process_ = 0;
    std::string url_;
};

}  // namespace talvenor
