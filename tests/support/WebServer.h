#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>

namespace talvenor {

/// A web server on this machine. It hands each whole request, as it came, to a function on another thread and
/// sends back what that answers; with an empty answer it keeps the caller waiting.
class WebServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;

    explicit WebServer(Answer answer);
    ~WebServer();
    /// Returns the address of a path on this server: "http://127.0.0.1:4711" + path.
    std::string Url(const std::string& path) const;

    static std::string Reply(int status, const std::string& body);

private:
    void Serve();
    void Talk(int connection) const;

    Answer answer_;
    int socket_;
    int port_ = 0;
    std::atomic<bool> isEnding_ = false;
    std::thread thread_;
};

}  // namespace talvenor
