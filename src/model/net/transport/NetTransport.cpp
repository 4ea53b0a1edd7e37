#include "model/net/transport/NetTransport.h"

#include "model/net/transport/Frame.h"

namespace talvenor {

/// Small frames take much more room than they have bytes.
static size_t RoomOf(const NetEvents::Event& event) { return sizeof event + event.frame.size(); }

void NetEvents::Add(Event event) {
    std::lock_guard lock(mutex_);
    event.peer->unread_ += RoomOf(event);
    events_.push_back(std::move(event));
    added_.notify_one();
}

void NetEvents::Deliver(NetListener& listener, size_t limit, std::chrono::milliseconds wait) {
    // One by one: a listener may stop the connection, and then the rest is void.
    while (limit-- > 0) {
        std::unique_lock lock(mutex_);
        if (wait.count() > 0)
            added_.wait_for(lock, std::exchange(wait, {}), [&] { return !events_.empty(); });
        if (events_.empty()) return;
        Event event = std::move(events_.front());
        events_.pop_front();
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
}

void NetEvents::Clear() {
    std::lock_guard lock(mutex_);
    events_.clear();
}

}  // namespace talvenor
