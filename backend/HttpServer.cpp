#include "HttpServer.h"

#include <httplib.h>

#include <deque>
#include <future>
#include <mutex>
#include <thread>

namespace talvenor::backend {

struct HttpServer::Impl {
    struct Waiting {
        Request request;
        std::promise<Answer> answer;
    };

    std::function<Answer(const Request&)> handler;
    httplib::Server server;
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

HttpServer::HttpServer(std::function<Answer(const Request&)> handler) : impl_(std::make_unique<Impl>()) {
    impl_->handler = std::move(handler);
    impl_->server.set_payload_max_length(4 << 20);
    impl_->server.set_keep_alive_max_count(1);  // a connection that waits for more would hold up the end
    impl_->server.set_tcp_nodelay(true);
    const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
        Answer answer = impl_->Ask({request.path, request.get_header_value("X-Authorization"), request.body});
        response.status = answer.status;
        response.set_content(answer.body, "application/json");
    };
    impl_->server.Post(".*", answer);
    impl_->server.Get("/bundles/.*", answer);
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
