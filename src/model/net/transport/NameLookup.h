#pragma once

#include <sys/socket.h>

#include <atomic>
#include <memory>
#include <string>

namespace talvenor {

/// Looks up the address of a server by its name. That can take many seconds, so it has a thread of its own.
class NameLookup {
public:
    struct Address {
        sockaddr_storage socket{};
        socklen_t length = 0;  // 0: not found
    };

    /// Starts the lookup. A numeric address is found at once. `family` is AF_INET, AF_INET6 or AF_UNSPEC.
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
