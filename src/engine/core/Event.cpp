#include "engine/core/Event.h"

#include <algorithm>

namespace talvenor::detail {

const void* NewSubscriptionTag() {
    static uintptr_t last = 0;  // counts down from the highest address, so that no method has this tag
    return reinterpret_cast<const void*>(last -= 2);
}

Handlers::~Handlers() {
    for (const Handler& handler : handlers_)
        if (!handler.lastWalk) CountHandler(handler.owner, -1);
    for (Walking* walking = walking_; walking; walking = walking->outer_) {
        walking->event_ = nullptr;
        if (!walking->outer_)  // the outermost walk keeps the handlers, as one of them is running
            walking->orphans_ = std::make_unique<PooledList<Handler>>(std::move(handlers_));
    }
}

void Handlers::Append(Handler handler) const {
    CountHandler(handler.owner, 1);
    handlers_.push_back(std::move(handler));
    ++count_;
}

void Handlers::Remove(Subscription subscription) const {
    for (Handler& handler : handlers_)
        if (handler.tag == subscription.tag && !handler.lastWalk) {
            MarkRemoved(handler);
            return CloseGaps();
        }
}
void Handlers::RemoveLast(Identity owner, const void* object, const void* tag) const {
    for (size_t i = handlers_.size(); i-- > 0;) {
        Handler& handler = handlers_[i];
        if (handler.tag != tag || handler.lastWalk) continue;
        if (handler.owner != owner && (handler.object != object || !IsAlive(handler.owner))) continue;
        MarkRemoved(handler);
        return CloseGaps();
    }
}
void Handlers::Clear() {
    for (Handler& handler : handlers_)
        if (!handler.lastWalk) MarkRemoved(handler);
    CloseGaps();
}

void Handlers::AddAll(const Handlers& other) const {
    for (size_t i = 0, n = other.handlers_.size(); i < n; ++i)
        if (!other.handlers_[i].lastWalk) Append(Handler(other.handlers_[i]));
}
void Handlers::RemoveAll(const Handlers& other) {
    if (&other == this) return Clear();
    for (const Handler& handler : other.handlers_)
        if (!handler.lastWalk) RemoveLast(handler.owner, handler.object, handler.tag);
}

void Handlers::MarkRemoved(Handler& handler) const {
    CountHandler(handler.owner, -1);
    handler.lastWalk = std::max(walks_, 1u);
    --count_;
}
void Handlers::EraseRemoved() const {
    std::erase_if(handlers_, [](const Handler& handler) { return handler.lastWalk; });
}

}  // namespace talvenor::detail
