#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Log.h"
#include "engine/describe/TypeOf.h"
#include "engine/io/Http.h"
#include "foundation/Singleton.h"

namespace talvenor {

/// The fields of a request as the match log reads them: "room=7&id=a%20b"
class HttpForm {
public:
    void AddField(std::string_view name, std::string_view value);
    void AddField(std::string_view name, int value) { AddField(name, std::to_string(value)); }
    const std::string& Body() const { return body_; }

private:
    std::string body_;
};

/// A request for HttpRequestManager. Each has a GetData, which makes its form.
struct HttpRequestBase {
    std::string path;  // of the command, under the address of the service
};

struct HttpResponseBase {
    static constexpr int kUnreadable = 1, kNoAnswer = -1;

    int error = 0;  // 0: success; else the service's own number, or one of these
};

/// Sends requests one at a time, in order. The callback also runs if a request fails, so look at the `error`
/// of the answer first.
///
///     FetchMatch2ESRequest match;
///     match.matchID = id;
///     HttpRequestManager::Instance().SendRequest<FetchMatch2ESResponse>(
///         match, [](FetchMatch2ESResponse& answer, const auto& request) {...});
class HttpRequestManager : public Singleton<HttpRequestManager> {
public:
    ~HttpRequestManager() { Clear(); }

    /// Sends a request to `host`, or to the match log if `host` is empty.
    template <class Response, class Request, class Callback>
    void SendRequest(Request request, Callback callback, const std::string& host = "") {
        std::string url = (host.empty() ? Host() : host) + "/" + request.path,
                    body = request.GetData().Body();
        Add(std::move(url), std::move(body),
            [request = std::move(request), callback = std::move(callback)](const std::string& answer) {
                Response response;
                if (int error = Read(TypeOf<Response>::value, &response, answer)) {
                    response = {};
                    response.error = error;
                } else if (response.error != 0) {
                    LogWarning("Response with error {}", response.error);
                }
                callback(response, request);
            });
    }
    /// Forgets all requests that wait, and the answer that is on its way.
    void Clear();

private:
    struct HttpRequestUnit {
        HttpRequest request;
        std::function<void(const std::string& answer)> callback;
    };

    static std::string Host();
    void Add(std::string url, std::string body, std::function<void(const std::string&)> callback);
    void SendNext();
    static int Read(const Type& type, void* response, const std::string& answer);

    std::deque<HttpRequestUnit> waiting_;  // the first one is under way
    HttpCall call_;
    int sent_ = 0;  // the number of the request that is under way
};

}  // namespace talvenor
