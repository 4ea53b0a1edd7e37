#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

struct HttpRequest {
    enum class Method : uint8_t { Get, Post, Put };

    std::string url;
    Method method = Method::Get;
    std::string body = {};                  // of a POST or PUT, as it is
    std::vector<std::string> headers = {};  // "Content-Type: application/json"
    float timeout = 30;                     // seconds for the whole exchange
    size_t maxSize = 64 << 20;              // of the answer
};

struct HttpResponse {
    enum class Outcome : uint8_t {
        Success,
        ConnectionError,  // no answer, not all of it, or more than allowed
        ProtocolError,    // the server answered with an error; what it said is in the body
    };
    Outcome outcome = Outcome::ConnectionError;
    int status = 0;  // such as 404; 0 without an answer
    std::string body;
    std::string error;  // for the log; empty on success

    bool IsSuccess() const { return outcome == Outcome::Success; }
};

/// A request under way.
class HttpCall {
public:
    HttpCall() = default;
    bool IsDone() const;
    /// The answer, once it is done.
    const HttpResponse& Response() const;
    /// How many bytes of the answer have come so far.
    uint64_t Received() const;
    /// The callback is not called any more.
    void Cancel();

    struct Exchange;

private:
    friend class Http;
    explicit HttpCall(std::shared_ptr<Exchange> exchange) : exchange_(std::move(exchange)) {}
    std::shared_ptr<Exchange> exchange_;
};

/// Requests to web servers. They run beside the game; the answer comes at the beginning of a frame. Servers
/// must have a valid certificate.
class Http {
public:
    using Callback = std::function<void(const HttpResponse&)>;

    static HttpCall Send(HttpRequest request, Callback done = {}) {
        return Start(std::move(request), kForever, std::move(done));
    }
    /// The callback is dropped when its owner dies first.
    template <class T>
    static HttpCall Send(HttpRequest request, const Ref<T>& owner, Callback done) {
        return Start(std::move(request), owner.GetIdentity(), std::move(done));
    }
    static HttpCall Get(std::string_view url, Callback done = {}) {
        return Send({.url = std::string(url)}, std::move(done));
    }

private:
    static HttpCall Start(HttpRequest request, Identity owner, Callback done);
};

}  // namespace talvenor
