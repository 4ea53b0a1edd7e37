#pragma once

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <random>
#include <thread>

namespace talvenor {

/// Passes datagrams between one client and a server. It can lose some, or cut the connection.
class Relay {
public:
    std::atomic<bool> isCut = false;
    std::atomic<int> loss = 0;  // percent, each way
    std::atomic<int> lost = 0;  // datagrams of the client that it has lost

    explicit Relay(int serverPort) {
        sockaddr_in own{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        sockaddr_in server{AF_INET, htons(serverPort), {htonl(INADDR_LOOPBACK)}, {}};
        bind(front_, reinterpret_cast<sockaddr*>(&own), sizeof own);
        connect(back_, reinterpret_cast<sockaddr*>(&server), sizeof server);
        thread_ = std::thread([this] { Run(); });
    }
    ~Relay() {
        ends_ = true;
        thread_.join();
        close(front_);
        close(back_);
    }
    int Port() const {
        sockaddr_in own{};
        socklen_t length = sizeof own;
        getsockname(front_, reinterpret_cast<sockaddr*>(&own), &length);
        return ntohs(own.sin_port);
    }

private:
    void Run() {
        sockaddr_in client{};
        socklen_t length = sizeof client;
        char datagram[65536];
        while (!ends_) {
            pollfd ready[] = {{front_, POLLIN, 0}, {back_, POLLIN, 0}};
            poll(ready, 2, 20);
            if (ready[0].revents) {
                ssize_t size = recvfrom(front_, datagram, sizeof datagram, 0,
                                        reinterpret_cast<sockaddr*>(&client), &length);
                if (isCut || Loses())
                    ++lost;
                else if (size > 0)
                    send(back_, datagram, size, 0);
            }
            if (ready[1].revents) {
                ssize_t size = recv(back_, datagram, sizeof datagram, 0);
                if (size > 0 && !isCut && !Loses())
                    sendto(front_, datagram, size, 0, reinterpret_cast<sockaddr*>(&client), length);
            }
        }
    }

    bool Loses() { return static_cast<int>(random_() % 100) < loss; }

    std::minstd_rand random_;
    int front_ = socket(AF_INET, SOCK_DGRAM, 0), back_ = socket(AF_INET, SOCK_DGRAM, 0);
    std::atomic<bool> ends_ = false;
    std::thread thread_;
};

}  // namespace talvenor
