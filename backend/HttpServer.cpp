#include "HttpServer.h"

#include <arpa/inet.h>
#include <microhttpd.h>
#include <sys/resource.h>
#include <unistd.h>

#include <algorithm>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

#include "model/net/transport/WakeEvent.h"

namespace talvenor::backend {

using SteadyClock = std::chrono::steady_clock;

constexpr size_t kMaxRequestBytes = 4 << 20;  // bytes of a request

/// Leaves half of the file descriptors that the process may open for the database and everything else.
static unsigned LimitByOpenFiles(unsigned connections) {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    return static_cast<unsigned>(std::min<rlim_t>(connections, files.rlim_cur / 2));
}

struct HttpServer::Impl {
    /// The only request of a connection, and its answer.
    struct Exchange {
        Impl& impl;
        MHD_Connection* connection;
        Request request;
        std::optional<Answer> answer;
        std::future<void> work;
    };

    std::function<Answer(const Request&)> handler;
    std::chrono::milliseconds timeout;
    unsigned maxConnections;
    MHD_Daemon* daemon;
    std::mutex mutex;
    std::deque<Exchange*> waiting;  // requests that Update has to answer
    /// The sockets of clients that keep the server waiting, and since when.
    std::deque<std::pair<int, SteadyClock::time_point>> slow;
    bool isEnding;

    void QueueRequest(Exchange& exchange) {
        {
            std::lock_guard lock(mutex);
            if (isEnding) return SendAnswer(exchange, {503, ""});
            waiting.push_back(&exchange);
        }
        WakeEvent::Notify();
    }
    static void SendAnswer(Exchange& exchange, Answer answer) {
        exchange.answer = std::move(answer);
        MHD_resume_connection(exchange.connection);
    }
    void RunSlowWork(Exchange& exchange, const std::function<std::string()>& work) {
        try {
            exchange.request.result = work();
        } catch (const std::exception&) {
            exchange.answer = {500, ""};
        }
        // Update sends the answer after a failure, too. If this thread did, the exchange could be deleted
        // before its `work` is assigned.
        QueueRequest(exchange);
    }

    /// Marks a connection as slow or not. Has to run on the library's thread, because that thread closes the
    /// sockets.
    void SetSlow(MHD_Connection* connection, bool isSlow) {
        const int socket = MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
        std::lock_guard lock(mutex);
        std::erase_if(slow, [&](const auto& entry) { return entry.first == socket; });
        if (isSlow) slow.emplace_back(socket, SteadyClock::now());
    }
    /// Closes connections that take longer than `timeout`. The library's own time limit doesn't help,
    /// because it starts anew with each byte. When more than half of all possible connections have been slow
    /// for a tenth of that time, the oldest are closed earlier. Many clients that have just come at once
    /// don't count yet.
    void CutOffSlow() {
        std::lock_guard lock(mutex);
        const auto now = SteadyClock::now();
        const auto hasStayed = [&](size_t place, auto time) {
            return slow.size() > place && slow[place].second + time < now;
        };
        while (hasStayed(0, timeout) || hasStayed(maxConnections / 2, timeout / 10)) {
            shutdown(slow.front().first, SHUT_RDWR);
            slow.pop_front();
        }
    }

    // Callbacks of the library, on its own thread.
    static void OnConnectionChanged(void* self, MHD_Connection* connection, void**,
                                    MHD_ConnectionNotificationCode what) {
        static_cast<Impl*>(self)->SetSlow(connection, what == MHD_CONNECTION_NOTIFY_STARTED);
        static_cast<Impl*>(self)->CutOffSlow();
    }
    /// Called for the headers, then for each part of the body, then without a part when the body is complete,
    /// and again when there is an answer.
    static MHD_Result OnRequestData(void* self, MHD_Connection* connection, const char* path,
                                    const char* method, const char*, const char* part, size_t* size,
                                    void** kept) {
        auto& impl = *static_cast<Impl*>(self);
        auto* exchange = static_cast<Exchange*>(*kept);
        if (!exchange) {
            *kept = impl.Begin(connection, path, method);
        } else if (*size > 0) {
            std::string& body = exchange->request.body;
            if (body.size() + *size > kMaxRequestBytes) exchange->answer = {413, ""};
            if (!exchange->answer) body.append(part, *size);
            *size = 0;
        } else if (exchange->answer) {
            return Send(*exchange);
        } else {
            impl.SetSlow(connection, false);
            MHD_suspend_connection(connection);
            impl.QueueRequest(*exchange);
        }
        return MHD_YES;
    }
    static void OnRequestEnded(void*, MHD_Connection*, void** kept, MHD_RequestTerminationCode) {
        delete static_cast<Exchange*>(*kept);
    }

    Exchange* Begin(MHD_Connection* connection, std::string_view path, std::string_view method) {
        const char* ticket = MHD_lookup_connection_value(connection, MHD_HEADER_KIND, "X-EntityToken");
        if (!ticket) ticket = MHD_lookup_connection_value(connection, MHD_HEADER_KIND, "X-Authorization");
        const auto* from = reinterpret_cast<const sockaddr_in*>(  // it only listens on IPv4
            MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr);
        auto* exchange = new Exchange{
            *this, connection, {std::string(path), ticket ? ticket : "", "", inet_ntoa(from->sin_addr)}};
        const bool isReplay = path.starts_with("/replays/");
        const bool isFile = isReplay || path.starts_with("/bundles/");
        if (method != "POST" && !(method == "GET" && isFile) && !(method == "PUT" && isReplay))
            exchange->answer = {404, ""};
        return exchange;
    }
    static MHD_Result Send(Exchange& exchange) {
        constexpr size_t kPart = 1 << 16;
        MHD_Response* response = MHD_create_response_from_callback(exchange.answer->body.size(), kPart,
                                                                   &Impl::SendPart, &exchange, nullptr);
        MHD_add_response_header(response, "Content-Type", "application/json");
        MHD_add_response_header(response, "Connection", "close");
        const MHD_Result result = MHD_queue_response(exchange.connection, exchange.answer->status, response);
        MHD_destroy_response(response);
        return result;
    }
    /// Called for the next part when the client has taken the last one, so each part has the full time limit.
    static ssize_t SendPart(void* kept, uint64_t begin, char* to, size_t most) {
        auto& exchange = *static_cast<Exchange*>(kept);
        exchange.impl.SetSlow(exchange.connection, true);
        return static_cast<ssize_t>(exchange.answer->body.copy(to, most, begin));
    }
};

HttpServer::HttpServer(std::function<Answer(const Request&)> handler, std::chrono::milliseconds timeout,
                       unsigned maxConnections)
    : impl_(new Impl{std::move(handler), timeout, LimitByOpenFiles(maxConnections)}) {
    sockaddr_in home{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
    impl_->daemon = MHD_start_daemon(
        MHD_USE_EPOLL_INTERNAL_THREAD | MHD_ALLOW_SUSPEND_RESUME, 0, nullptr, nullptr, &Impl::OnRequestData,
        impl_.get(), MHD_OPTION_SOCK_ADDR, &home, MHD_OPTION_CONNECTION_LIMIT, impl_->maxConnections,
        MHD_OPTION_NOTIFY_CONNECTION, &Impl::OnConnectionChanged, impl_.get(), MHD_OPTION_NOTIFY_COMPLETED,
        &Impl::OnRequestEnded, nullptr, MHD_OPTION_END);
    if (!impl_->daemon) throw std::runtime_error("no port is free for the account service");
}

HttpServer::~HttpServer() {
    const int door = MHD_quiesce_daemon(impl_->daemon);
    {
        std::lock_guard lock(impl_->mutex);
        impl_->isEnding = true;
        for (Impl::Exchange* exchange : impl_->waiting) Impl::SendAnswer(*exchange, {503, ""});
    }
    // Clients that are connected still get their answers.
    while (MHD_get_daemon_info(impl_->daemon, MHD_DAEMON_INFO_CURRENT_CONNECTIONS)->num_connections > 0) {
        impl_->CutOffSlow();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    MHD_stop_daemon(impl_->daemon);
    close(door);
}

int HttpServer::Port() const { return MHD_get_daemon_info(impl_->daemon, MHD_DAEMON_INFO_BIND_PORT)->port; }

void HttpServer::Update() {
    constexpr std::chrono::milliseconds kMax{20};  // short, because others share the thread
    const auto end = SteadyClock::now() + kMax;
    impl_->CutOffSlow();
    do {
        std::unique_lock lock(impl_->mutex);
        if (impl_->waiting.empty()) return;
        Impl::Exchange& next = *impl_->waiting.front();
        impl_->waiting.pop_front();
        lock.unlock();
        Answer answer = next.answer ? *next.answer : impl_->handler(next.request);
        if (answer.work)
            next.work =
                std::async(std::launch::async, &Impl::RunSlowWork, impl_.get(), std::ref(next), answer.work);
        else
            Impl::SendAnswer(next, std::move(answer));
    } while (SteadyClock::now() < end);
    WakeEvent::Notify();
}

}  // namespace talvenor::backend
