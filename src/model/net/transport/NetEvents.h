#pragma once

#include <deque>
#include <map>
#include <memory>
#include <mutex>

#include "model/net/transport/NetPeer.h"

namespace talvenor {

/// The events of transports, kept until the owner's thread fetches them.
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
    /// Delivers up to `limit` events. Peers take turns, so one that never stops sending doesn't hold up the
    /// others. Returns false if there were fewer events.
    bool Deliver(NetListener& listener, size_t limit);
    void Clear();

private:
    std::mutex mutex_;
    std::map<NetPeer*, std::deque<Event>> events_;  // none is empty
    std::deque<NetPeer*> turns_;                    // the peers that have events, in the order of their turns
};

}  // namespace talvenor
