#include "model/net/transport/NetEvents.h"

#include "model/net/transport/Frame.h"
#include "model/net/transport/WakeEvent.h"

namespace talvenor {

/// Returns the memory that an event takes, including the Event itself, which is much larger than a small
/// frame.
static size_t RoomOf(const NetEvents::Event& event) { return sizeof event + event.frame.size(); }

void NetEvents::Add(Event event) {
    {
        std::lock_guard lock(mutex_);
        event.peer->unread_ += RoomOf(event);
        auto& events = events_[event.peer.get()];
        if (events.empty()) turns_.push_back(event.peer.get());
        events.push_back(std::move(event));
    }
    WakeEvent::Notify();
}

bool NetEvents::Deliver(NetListener& listener, size_t limit) {
    // One by one, because a listener may stop the connection, and that clears the other events.
    while (limit-- > 0) {
        std::unique_lock lock(mutex_);
        if (turns_.empty()) return false;
        const auto next = events_.find(turns_.front());
        turns_.pop_front();
        Event event = std::move(next->second.front());
        next->second.pop_front();
        if (next->second.empty())
            events_.erase(next);
        else
            turns_.push_back(next->first);
        event.peer->unread_ -= RoomOf(event);
        lock.unlock();

        if (event.kind == Kind::Connected) {
            listener.OnPeerConnected(event.peer);
        } else if (event.kind == Kind::Message) {
            FrameReader frame(event.frame);
            listener.OnPeerMessage(event.peer, frame);
        } else {
            listener.OnPeerDisconnected(event.peer, event.info);
        }
    }
    return true;
}

void NetEvents::Clear() {
    std::lock_guard lock(mutex_);
    events_.clear();
    turns_.clear();
}

}  // namespace talvenor
