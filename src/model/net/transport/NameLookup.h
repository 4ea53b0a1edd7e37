#pragma once

#include <sys/socket.h>

#include <atomic>
#include <memory>
#include <string>

namespace talvenor {

/// Finds the address of a server that is known by its name. Without a network that takes many seconds, so it
/// has a thread of its own that nobody has to wait for.
class NameLookup {
public:
    struct Address {
        sockaddr_storage socket{};
        socklen_t length = 0;  // 0: there is no such server
    };

    /// An address in figures is found at once. The family is one of those that sockets have, or AF_UNSPEC.
    NameLookup(const std::string& host, int port, int family);

    bool IsDone() const { return answer_->isDone; }
    const Address& Found() const { return answer_->address; }

private:
    struct Answer {
        Address address;
        std::atomic<bool> isDone = false;
    };
    std::shared_ptr<Answer> answer_;
};

}  // namespace talvenor
