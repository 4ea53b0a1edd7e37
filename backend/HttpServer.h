#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace talvenor::backend {

/// Takes web requests from this machine. It receives them on a thread of its own, but calls the handler
/// inside Update, on the thread of its owner.
class HttpServer {
public:
    struct Request {
        std::string path, ticket, body;
        std::string address = {};                // the sender's IP address
        std::optional<std::string> result = {};  // the result of Answer::work, if there was any
    };
    struct Answer {
        int status = 200;
        std::string body;
        /// Slow work that would block the owner's thread. Another thread does it, then the handler is called
        /// again with its result.
        std::function<std::string()> work = {};
    };

    /// `timeout` is the time that a client has to send its whole request, and again to take each part of the
    /// answer. If many clients are slow, the oldest connections get less time. Beyond `maxConnections`, or
    /// half of the files that the process may open, clients wait until another one has left.
    explicit HttpServer(std::function<Answer(const Request&)> handler,
                        std::chrono::milliseconds timeout = std::chrono::seconds(5),
                        unsigned maxConnections = 512);
    ~HttpServer();
    int Port() const;
    void Update();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace talvenor::backend
