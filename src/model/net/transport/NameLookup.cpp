#include "model/net/transport/NameLookup.h"

#include <netdb.h>

#include <cstring>
#include <thread>

namespace talvenor {

static bool Find(const std::string& host, int port, int family, int flags, NameLookup::Address& address) {
    addrinfo hints{}, *all = nullptr;
    hints.ai_family = family;
    hints.ai_socktype = SOCK_STREAM;  // or else each address is listed once for each socket type
    hints.ai_flags = flags | AI_NUMERICSERV;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &all) != 0) return false;
    std::memcpy(&address.socket, all->ai_addr, all->ai_addrlen);
    address.length = all->ai_addrlen;
    freeaddrinfo(all);
    return true;
}

NameLookup::NameLookup(const std::string& host, int port, int family) : answer_(std::make_shared<Answer>()) {
    if (host.empty() || Find(host, port, family, AI_NUMERICHOST, answer_->address)) {
        answer_->isDone = true;
        return;
    }
    std::thread([=, answer = answer_] {
        Find(host, port, family, 0, answer->address);
        answer->isDone = true;
    }).detach();
}

}  // namespace talvenor
