#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace talvenor::backend {

/// Takes web requests from this machine. They come in on a thread of its own, but the handler runs inside
/// Update, on the owner's.
class HttpServer {
public:
    struct Request {
        std::string path, ticket, body;
        std::string address = {};                // of the sender
        std::optional<std::string> result = {};  // of Answer::work, if there was any
    };
    struct Answer {
        int status = 200;
        std::string body;
        /// Slow work that would block the owner's thread. Another thread does it, then the handler is called
        /// again with its result.
        std::function<std::string()> work = {};
    };

    /// A client has `patience` to send its whole request, and again to take each part of the answer. When
    /// many are slow, the first of them get less. Beyond `mostConnections`, or half of the files that the
    /// process may open, clients wait until another one has left.
    explicit HttpServer(std::function<Answer(const Request&)> handler,
                        std::chrono::milliseconds patience = std::chrono::seconds(5),
                        unsigned mostConnections = 512);
    ~HttpServer();
    int Port() const;
    void Update();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace talvenor::backend
