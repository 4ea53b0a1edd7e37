#include "support/WebServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <vector>

namespace talvenor {

WebServer::WebServer(Answer answer) : answer_(std::move(answer)), socket_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* plain = reinterpret_cast<sockaddr*>(&address);
    if (bind(socket_, plain, size) != 0 || listen(socket_, 16) != 0 ||
        getsockname(socket_, plain, &size) != 0)
        throw std::runtime_error("the test's web server can't listen");
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] { Serve(); });
}

WebServer::~WebServer() {
    isEnding_ = true;
    thread_.join();
    close(socket_);
}

std::string WebServer::Url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(port_) + path;
}

std::string WebServer::Reply(int status, const std::string& body) {
    return "HTTP/1.1 " + std::to_string(status) +
           " Status\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
           body;
}

void WebServer::Serve() {
    std::vector<int> kept;
    while (!isEnding_) {
        pollfd waiting{socket_, POLLIN, 0};
        if (poll(&waiting, 1, 10) != 1) continue;
        int connection = accept(socket_, nullptr, nullptr);
        Talk(connection);
        kept.push_back(connection);
    }
    for (int connection : kept) close(connection);
}

void WebServer::Talk(int connection) const {
    std::string request;
    size_t head = request.npos, length = 0;
    while (head == request.npos || request.size() < head + 4 + length) {
        char bytes[4096];
        ssize_t count = recv(connection, bytes, sizeof bytes, 0);
        if (count <= 0) return;
        request.append(bytes, count);
        head = request.find("\r\n\r\n");
        size_t at = request.find("Content-Length: ");
        if (at < head) length = std::stoul(request.substr(at + 16));
    }
    std::string answer = answer_(request);
    if (answer.empty()) return;
    for (size_t sent = 0; sent < answer.size();) {
        ssize_t count = send(connection, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) return;
        sent += count;
    }
    shutdown(connection, SHUT_WR);
}

}  // namespace talvenor
