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
    std::string body = {};                  // sent unchanged with POST or PUT
    std::vector<std::string> headers = {};  // such as "Content-Type: application/json"
    float timeout = 30;                     // seconds for the whole exchange
    size_t maxSize = 64 << 20;              // greatest size of the answer
};

struct HttpResponse {
    enum class Outcome : uint8_t {
        Success,
        ConnectionError,  // no complete answer, or one above maxSize
        ProtocolError,    // the server answered with an error
    };
    Outcome outcome = Outcome::ConnectionError;
    int status = 0;  // such as 404; 0 without an answer
    std::string body;
    std::string error;  // for the log; empty on success

    bool IsSuccess() const { return outcome == Outcome::Success; }
};

/// A request that has been sent.
class HttpCall {
public:
    HttpCall() = default;
    bool IsDone() const;
    /// Returns the answer, once the request is done.
    const HttpResponse& Response() const;
    /// Returns how many bytes of the answer have arrived so far.
    uint64_t Received() const;
    /// Stops the request. Its callback won't be called.
    void Cancel();

    struct Exchange;

private:
    friend class Http;
    explicit HttpCall(std::shared_ptr<Exchange> exchange) : exchange_(std::move(exchange)) {}
    std::shared_ptr<Exchange> exchange_;
};

/// Sends requests to web servers. They run in the background, and callbacks run at the beginning of a frame.
/// Servers with https must have a valid certificate.
class Http {
public:
    using Callback = std::function<void(const HttpResponse&)>;

    static HttpCall Send(HttpRequest request, Callback done = {}) {
        return Start(std::move(request), kForever, std::move(done));
    }
    /// Sends a request. The callback is dropped if its owner is destroyed before the answer arrives.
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
