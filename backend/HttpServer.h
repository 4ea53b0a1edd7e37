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
        std::string address = {};                // whence it comes
        std::optional<std::string> result = {};  // of the work that the answer needed first
    };
    struct Answer {
        int status = 200;
        std::string body;
        /// What would hold up the owner's thread: another one does it, and then the handler is asked again.
        std::function<std::string()> work = {};
    };

    /// A request has to come within `patience`, whole, and so has each part of the answer to be taken. When
    /// many let the server wait, the first have less.
    explicit HttpServer(std::function<Answer(const Request&)> handler,
                        std::chrono::milliseconds patience = std::chrono::seconds(5));
    ~HttpServer();
    int Port() const;
    void Update();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

}  // namespace talvenor::backend
