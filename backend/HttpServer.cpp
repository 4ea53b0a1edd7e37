#include "HttpServer.h"

#include <arpa/inet.h>
#include <httplib.h>
#include <poll.h>

#include <chrono>
#include <deque>
#include <future>
#include <mutex>
#include <semaphore>
#include <set>
#include <thread>

#include "model/net/transport/Doorbell.h"

namespace talvenor::backend {
namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr size_t kThreads = 32, kMostSlow = 24;
constexpr size_t kLongest = 4 << 20;  // bytes of a request

/// The connections that let their threads wait. When they are too many the oldest is cut off: others need a
/// thread, too.
class SlowClients {
public:
    void Add(SteadyClock::time_point since, int socket) {
        std::lock_guard lock(mutex_);
        sockets_.emplace(std::pair(since, socket));
        if (sockets_.size() <= kMostSlow) return;
        shutdown(sockets_.begin()->second, SHUT_RDWR);
        sockets_.erase(sockets_.begin());
    }
    /// Before the socket is closed: its number may then be another's.
    void Remove(SteadyClock::time_point since, int socket) {
        std::lock_guard lock(mutex_);
        sockets_.erase(std::pair(since, socket));
    }

private:
    std::mutex mutex_;
    std::set<std::pair<SteadyClock::time_point, int>> sockets_;
};

/// One request and its answer. Whoever lets his request drip in byte by byte may not hold a thread for ever,
/// and the library's own limits begin anew with each byte. Nor does it count what comes in pieces.
class Connection : public httplib::Stream {
public:
    Connection(int socket, std::chrono::milliseconds patience, SlowClients& slow)
        : socket_(socket), patience_(patience), slow_(slow) {}
    ~Connection() override {
        shutdown(socket_, SHUT_RDWR);
        close(socket_);
    }

    ssize_t read(char* to, size_t size) override {
        if (unread_.empty()) {
            if (!is_readable()) return -1;
            ssize_t count = recv(socket_, received_, sizeof received_, 0);
            if (count <= 0) return count;
            unread_ = {received_, static_cast<size_t>(count)};
            if ((length_ += count) > kLongest) return -1;
        }
        size = unread_.copy(to, size);
        unread_.remove_prefix(size);
        return static_cast<ssize_t>(size);
    }
    ssize_t write(const char* from, size_t size) override {
        return is_writable() ? send(socket_, from, size, MSG_NOSIGNAL) : -1;
    }
    bool is_readable() const override { return WaitFor(POLLIN, begin_ + patience_); }
    bool is_writable() const override { return WaitFor(POLLOUT, SteadyClock::now() + patience_); }
    void get_remote_ip_and_port(std::string& address, int& port) const override {
        sockaddr_in from{};  // we listen to no other kind
        socklen_t length = sizeof from;
        if (getpeername(socket_, reinterpret_cast<sockaddr*>(&from), &length) != 0) return;
        char text[INET_ADDRSTRLEN] = "";
        inet_ntop(AF_INET, &from.sin_addr, text, sizeof text);
        address = text;
        port = ntohs(from.sin_port);
    }
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return socket_; }

private:
    bool WaitFor(short what, SteadyClock::time_point end) const {
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(end - SteadyClock::now()).count();
        pollfd polled{socket_, what, 0};
        if (left <= 0) return false;
        if (poll(&polled, 1, 0) == 1) return true;
        slow_.Add(begin_, socket_);
        const bool isReady = poll(&polled, 1, static_cast<int>(left)) == 1;
        slow_.Remove(begin_, socket_);
        return isReady;
    }

    int socket_;
    std::chrono::milliseconds patience_;
    SlowClients& slow_;
    SteadyClock::time_point begin_ = SteadyClock::now();
    char received_[4096];
    std::string_view unread_;
    size_t length_ = 0;  // of all that was received
};

/// Whoever waits for a thread is an open file, and those of the players have to be opened, too. So only some
/// wait in here, and the others outside.
class Threads : public httplib::ThreadPool {
public:
    using ThreadPool::ThreadPool;
    void enqueue(std::function<void()> task) override {
        places_.acquire();
        ThreadPool::enqueue([this, task = std::move(task)] {
            places_.release();
            task();
        });
    }

private:
    std::counting_semaphore<> places_{128};
};

struct Server : httplib::Server {
    std::chrono::milliseconds patience;
    SlowClients slow;

    int Open() {
        const int port = bind_to_any_port("127.0.0.1");
        // The library lets five wait; whoever comes after them knocks again a second later.
        if (port > 0) ::listen(svr_sock_, SOMAXCONN);
        return port;
    }
    bool process_and_close_socket(socket_t socket) override {
        Connection connection(socket, patience, slow);
        bool isClosed = false;
        return process_request(connection, true, isClosed, [](httplib::Request& request) {
            // Few bytes would unpack to gigabytes, or ask for the same part a thousand times.
            request.headers.erase("Content-Encoding");
            request.ranges.clear();
        });
    }
};

}  // namespace

struct HttpServer::Impl {
    struct Waiting {
        Request request;
        std::promise<Answer> answer;
    };

    std::function<Answer(const Request&)> handler;
    Server server;
    int port = 0;
    std::mutex mutex;
    std::deque<Waiting> waiting;
    bool isEnding = false;
    std::thread thread;

    Answer Ask(const Request& request) {
        std::future<Answer> answer;
        {
            std::lock_guard lock(mutex);
            if (isEnding) return {503, ""};
            waiting.push_back({request, {}});
            answer = waiting.back().answer.get_future();
        }
        Doorbell::Ring();
        return answer.get();
    }
};

HttpServer::HttpServer(std::function<Answer(const Request&)> handler, std::chrono::milliseconds patience)
    : impl_(std::make_unique<Impl>()) {
    impl_->handler = std::move(handler);
    impl_->server.patience = patience;
    impl_->server.new_task_queue = [] { return new Threads(kThreads); };
    impl_->server.set_payload_max_length(kLongest);
    impl_->server.set_tcp_nodelay(true);
    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        const char* ticket = request.has_header("X-EntityToken") ? "X-EntityToken" : "X-Authorization";
        Request asked{request.path, request.get_header_value(ticket), request.body, request.remote_addr};
        Answer answer = impl_->Ask(asked);
        if (answer.work) {
            asked.result = answer.work();
            answer = impl_->Ask(asked);
        }
        response.status = answer.status;
        response.set_content(answer.body, "application/json");
    };
    impl_->server.Post(".*", answer);
    impl_->server.Get("/(bundles|replays)/.*", answer);
    impl_->server.Put("/replays/.*", answer);
    impl_->port = impl_->server.Open();
    if (impl_->port <= 0) throw std::runtime_error("no port is free for the account service");
    impl_->thread = std::thread([this] { impl_->server.listen_after_bind(); });
    while (!impl_->server.is_running()) std::this_thread::yield();  // it can't be stopped before
}

HttpServer::~HttpServer() {
    {
        std::lock_guard lock(impl_->mutex);
        impl_->isEnding = true;
        for (auto& waiting : impl_->waiting) waiting.answer.set_value({503, ""});
        impl_->waiting.clear();
    }
    impl_->server.stop();
    impl_->thread.join();
}

int HttpServer::Port() const { return impl_->port; }

void HttpServer::Update() {
    constexpr std::chrono::milliseconds kMost{20};  // others share the thread
    const auto end = SteadyClock::now() + kMost;
    do {
        std::unique_lock lock(impl_->mutex);
        if (impl_->waiting.empty()) return;
        Impl::Waiting next = std::move(impl_->waiting.front());
        impl_->waiting.pop_front();
        lock.unlock();
        next.answer.set_value(impl_->handler(next.request));
    } while (SteadyClock::now() < end);
    Doorbell::Ring();
}

}  // namespace talvenor::backend
