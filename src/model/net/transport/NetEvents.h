#pragma once

#include <deque>
#include <map>
#include <memory>
#include <mutex>

#include "model/net/transport/NetPeer.h"

namespace talvenor {

/// What the threads of transports have seen, until the owner's thread asks for it.
class NetEvents {
public:
    enum class Kind { Connected, Message, Disconnected };
    struct Event {
        Kind kind;
        std::shared_ptr<NetPeer> peer;
        std::vector<uint8_t> frame = {};
        DisconnectInfo info = {};
    };
    void Add(Event event);
    /// Hands over those that are there, at most `limit`. Peers take turns, so that one who sends without end
    /// holds up nobody but himself. False when none was left to hand over.
    bool Deliver(NetListener& listener, size_t limit);
    void Clear();

private:
    std::mutex mutex_;
    std::map<NetPeer*, std::deque<Event>> events_;  // none is empty
    std::deque<NetPeer*> turns_;                    // who has some, and who of them is next
};

}  // namespace talvenor
