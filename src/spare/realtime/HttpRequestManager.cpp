/*
 * Builds percent-encoded forms and posts them from a queue, one at a time. Add starts sending only
 * if the queue was empty; after that, each answer starts the next request. The entry under way
 * stays at the front until its callback has run, and sent_ tells the handler of an answer whether
 * Clear has come in between.
 */
#include "spare/realtime/HttpRequestManager.h"

#include "engine/core/Guard.h"
#include "engine/describe/Json.h"
#include "engine/io/Settings.h"

namespace talvenor {

// Escapes each byte on its own, so "a&b" becomes "a%26b" and its & can't be taken for a separator.
// UTF-8 text turns into plain ASCII this way.
void HttpForm::AddField(std::string_view name, std::string_view value) {
    auto put = [this](std::string_view text) {
        for (unsigned char c : text) {
            bool isSpecial =
                std::string_view("@&;:<=>?\"'/\\!#%+$,{}|^[]`").find(c) != std::string_view::npos;
            body_ += c <= 32 || c > 126 || isSpecial ? fmt::format("%{:02x}", c) : std::string(1, c);
        }
    };
    if (!body_.empty()) body_ += '&';
    put(name);
    body_ += '=';
    put(value);
}

std::string HttpRequestManager::Host() {
    std::string host = Settings::Get("matchLog.host");
    return host.empty() ? "http://127.0.0.1:7070" : host;
}

void HttpRequestManager::Add(std::string url, std::string body,
                             std::function<void(const std::string&)> callback) {
    // The service wants this content type, although the body is a form.
    waiting_.push_back({{.url = std::move(url),
                         .method = HttpRequest::Method::Post,
                         .body = std::move(body),
                         .headers = {"Content-Type: application/json", "Expect:"}},
                        std::move(callback)});
    if (waiting_.size() == 1) SendNext();
}

void HttpRequestManager::SendNext() {
    call_ = Http::Send(waiting_.front().request, [this, number = ++sent_](const HttpResponse& response) {
        // Moved out first, because the callback may call Clear, which destroys the entry. The
        // entry itself stays until afterwards: if the callback adds a request, the queue isn't
        // empty and Add doesn't send it at once.
        const auto callback = std::move(waiting_.front().callback);
        Guarded("an answer of the match log", [&] { callback(response.IsSuccess() ? response.body : ""); });
        if (number != sent_) return;  // the callback has cleared the list
        waiting_.pop_front();
        if (!waiting_.empty()) SendNext();
    });
}

void HttpRequestManager::Clear() {
    call_.Cancel();
    waiting_.clear();
    // Makes a handler that is running now leave the queue alone, even if it has been filled anew.
    ++sent_;
}

int HttpRequestManager::Read(const Type& type, void* response, const std::string& answer) {
    if (answer.empty()) return HttpResponseBase::kNoAnswer;
    std::string error = ReadJson(type, response, answer);
    if (error.empty()) return 0;
    LogError("Error at HttpResponse:{}", error);
    return HttpResponseBase::kUnreadable;
}

}  // namespace talvenor
