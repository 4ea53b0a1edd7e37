#include "HttpServer.h"

#include <httplib.h>
#include <poll.h>

#include <algorithm>
#include <chrono>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

namespace talvenor::backend {
namespace {

using SteadyClock = std::chrono::steady_clock;

/// One request and its answer. Whoever lets his request drip in byte by byte may not hold a thread for ever,
/// and the library's own limits begin anew with each byte.
class Connection : public httplib::Stream {
public:
    Connection(int socket, std::chrono::milliseconds patience)
        : socket_(socket), patience_(patience), end_(SteadyClock::now() + patience) {}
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
        }
        size = unread_.copy(to, size);
        unread_.remove_prefix(size);
        return static_cast<ssize_t>(size);
    }
    ssize_t write(const char* from, size_t size) override {
        return is_writable() ? send(socket_, from, size, MSG_NOSIGNAL) : -1;
    }
    bool is_readable() const override { return WaitFor(POLLIN, end_); }
    bool is_writable() const override { return WaitFor(POLLOUT, SteadyClock::now() + patience_); }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return socket_; }

private:
    bool WaitFor(short what, SteadyClock::time_point end) const {
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(end - SteadyClock::now()).count();
        pollfd polled{socket_, what, 0};
        return left > 0 && poll(&polled, 1, static_cast<int>(left)) == 1;
    }

    int socket_;
    std::chrono::milliseconds patience_;
    SteadyClock::time_point end_;  // of the request; each piece of the answer has as long again
    char received_[4096];
    std::string_view unread_;
};

struct Server : httplib::Server {
    std::chrono::milliseconds patience;

    bool process_and_close_socket(socket_t socket) override {
        Connection connection(socket, patience);
        bool isClosed = false;
        return process_request(connection, true, isClosed, nullptr);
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

    Answer Ask(Request request) {
        std::future<Answer> answer;
        {
            std::lock_guard lock(mutex);
            if (isEnding) return {503, ""};
            waiting.push_back({std::move(request), {}});
            answer = waiting.back().answer.get_future();
        }
        return answer.get();
    }
};

HttpServer::HttpServer(std::function<Answer(const Request&)> handler, std::chrono::milliseconds patience)
    : impl_(std::make_unique<Impl>()) {
    impl_->handler = std::move(handler);
    impl_->server.patience = patience;
    impl_->server.set_payload_max_length(4 << 20);
    impl_->server.set_tcp_nodelay(true);
    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        const char* ticket = request.has_header("X-EntityToken") ? "X-EntityToken" : "X-Authorization";
        Answer answer = impl_->Ask({request.path, request.get_header_value(ticket), request.body});
        response.status = answer.status;
        response.set_content(answer.body, "application/json");
    };
    impl_->server.Post(".*", answer);
    impl_->server.Get("/(bundles|replays)/.*", answer);
    impl_->server.Put("/replays/.*", answer);
    impl_->port = impl_->server.bind_to_any_port("127.0.0.1");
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
    std::deque<Impl::Waiting> waiting;
    {
        std::lock_guard lock(impl_->mutex);
        waiting.swap(impl_->waiting);
    }
    for (auto& [request, answer] : waiting) answer.set_value(impl_->handler(request));
}

}  // namespace talvenor::backend
