#include "engine/io/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/time/MainThread.h"

namespace talvenor {

/// A request, which the main thread and the connection thread share. The connection thread gives it back when
/// the answer is complete, so that objects of the game are only freed on the main thread.
struct HttpCall::Exchange {
    HttpRequest request;
    Identity owner;
    Http::Callback done;
    HttpResponse response;
    bool isDone = false;  // only used by the main thread
    std::optional<MainThread::Awaited> awaited{std::in_place};
    std::atomic<bool> isCancelled = false;
    std::atomic<uint64_t> received = 0;

    CURL* connection = nullptr;
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";

    ~Exchange() {
        if (connection) curl_easy_cleanup(connection);
        curl_slist_free_all(headers);
    }
};

namespace {

using Exchange = HttpCall::Exchange;

size_t Receive(char* bytes, size_t size, size_t count, void* to) {
    auto& exchange = *static_cast<Exchange*>(to);
    if (exchange.response.body.size() + size * count > exchange.request.maxSize) {
        exchange.response.error = "the answer is too large";
        return 0;
    }
    exchange.response.body.append(bytes, size * count);
    exchange.received += size * count;
    return size * count;
}

int StopWhenCancelled(void* exchange, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return static_cast<Exchange*>(exchange)->isCancelled;
}

/// Returns true for servers on this machine. A company's proxy would look for them on its own machine.
bool NeedsNoProxy(const std::string& url) {
    return url.starts_with("http://127.0.0.1:") || url.starts_with("http://localhost:");
}

void SetUp(Exchange& exchange) {
    const HttpRequest& request = exchange.request;
    CURL* c = exchange.connection = curl_easy_init();
    for (const std::string& header : request.headers)
        exchange.headers = curl_slist_append(exchange.headers, header.c_str());
    curl_easy_setopt(c, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(c, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(c, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    if (NeedsNoProxy(request.url)) curl_easy_setopt(c, CURLOPT_PROXY, "");
    curl_easy_setopt(c, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(c, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    curl_easy_setopt(c, CURLOPT_HTTPHEADER, exchange.headers);
    curl_easy_setopt(c, CURLOPT_ERRORBUFFER, exchange.error);
    curl_easy_setopt(c, CURLOPT_WRITEFUNCTION, &Receive);
    curl_easy_setopt(c, CURLOPT_WRITEDATA, &exchange);
    curl_easy_setopt(c, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(c, CURLOPT_XFERINFOFUNCTION, &StopWhenCancelled);
    curl_easy_setopt(c, CURLOPT_XFERINFODATA, &exchange);
    curl_easy_setopt(c, CURLOPT_PRIVATE, &exchange);
    if (request.method == HttpRequest::Method::Get) {
        // Other servers must not get headers that were meant for this one.
        curl_easy_setopt(c, CURLOPT_FOLLOWLOCATION, request.headers.empty() ? 1L : 0L);
        curl_easy_setopt(c, CURLOPT_MAXREDIRS, 5L);
    } else {
        curl_easy_setopt(c, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        curl_easy_setopt(c, CURLOPT_POSTFIELDS, request.body.data());
        if (request.method == HttpRequest::Method::Put) curl_easy_setopt(c, CURLOPT_CUSTOMREQUEST, "PUT");
    }
}

void FillResponse(Exchange& exchange, CURLcode result) {
    HttpResponse& response = exchange.response;
    long status = 0;
    curl_easy_getinfo(exchange.connection, CURLINFO_RESPONSE_CODE, &status);
    response.status = static_cast<int>(status);
    if (result != CURLE_OK) {
        response.outcome = HttpResponse::Outcome::ConnectionError;
        if (response.error.empty())
            response.error = *exchange.error ? exchange.error : curl_easy_strerror(result);
    } else if (status >= 400) {
        response.outcome = HttpResponse::Outcome::ProtocolError;
        response.error = "the server answered " + std::to_string(status);
    } else {
        response.outcome = HttpResponse::Outcome::Success;
    }
}

void GiveBack(std::shared_ptr<Exchange> exchange) {
    MainThread::Run([exchange = std::move(exchange)] {
        exchange->isDone = true;
        exchange->awaited.reset();
        Http::Callback done = std::move(exchange->done);
        if (done && !exchange->isCancelled && IsAlive(exchange->owner)) done(exchange->response);
    });
}

/// Runs all connections on a thread of its own.
class Connections {
public:
    Connections()
        : all_((curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init())), thread_([this] { Work(); }) {}
    ~Connections() {
        isEnding_ = true;
        curl_multi_wakeup(all_);
        thread_.join();
        running_.clear();
        curl_multi_cleanup(all_);
    }
    void Add(std::shared_ptr<Exchange> exchange) {
        {
            std::lock_guard lock(mutex_);
            notStarted_.push_back(std::move(exchange));
        }
        curl_multi_wakeup(all_);
    }

private:
    void Work() {
        while (!isEnding_) {
            StartNewExchanges();
            int count = 0;
            curl_multi_perform(all_, &count);
            while (CURLMsg* message = curl_multi_info_read(all_, &count))
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            curl_multi_poll(all_, nullptr, 0, 1000, nullptr);
        }
        for (auto& exchange : running_) curl_multi_remove_handle(all_, exchange->connection);
    }
    void StartNewExchanges() {
        std::lock_guard lock(mutex_);
        for (auto& exchange : notStarted_) {
            SetUp(*exchange);
            curl_multi_add_handle(all_, exchange->connection);
            running_.push_back(std::move(exchange));
        }
        notStarted_.clear();
    }
    void Finish(CURL* connection, CURLcode result) {
        curl_multi_remove_handle(all_, connection);
        auto at =
            std::ranges::find(running_, connection, [](auto& exchange) { return exchange->connection; });
        std::shared_ptr<Exchange> exchange = std::move(*at);
        running_.erase(at);
        FillResponse(*exchange, result);
        GiveBack(std::move(exchange));
    }

    CURLM* all_;
    std::mutex mutex_;
    std::vector<std::shared_ptr<Exchange>> notStarted_, running_;
    std::atomic<bool> isEnding_ = false;
    std::thread thread_;
};

}  // namespace

HttpCall Http::Start(HttpRequest request, Identity owner, Callback done) {
    static Connections connections;
    auto exchange = std::make_shared<Exchange>();
    exchange->request = std::move(request);
    exchange->owner = owner;
    exchange->done = std::move(done);
    HttpCall call(exchange);
    connections.Add(std::move(exchange));
    return call;
}

bool HttpCall::IsDone() const { return exchange_ && exchange_->isDone; }
const HttpResponse& HttpCall::Response() const {
    static const HttpResponse none;
    return IsDone() ? exchange_->response : none;
}
uint64_t HttpCall::Received() const { return exchange_ ? exchange_->received.load() : 0; }
void HttpCall::Cancel() {
    if (exchange_) exchange_->isCancelled = true;
}

}  // namespace talvenor
