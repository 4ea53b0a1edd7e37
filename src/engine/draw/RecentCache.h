#pragma once

#include <unordered_map>

#include "engine/time/Clock.h"

namespace talvenor {

/// Keeps values that were used lately. When `capacity` different values have been used, or after a minute, it
/// drops all that were not used since the last time it did so.
template <class Key, class Value, class Hash = std::hash<Key>>
class RecentCache {
public:
    explicit RecentCache(size_t capacity) : capacity_(capacity) {}

    /// Returns the value of a key. Calls `make` if it isn't cached. The reference is valid until the next
    /// call.
    template <class Make>
    Value& Get(const Key& key, Make&& make) {
        if (auto found = recent_.find(key); found != recent_.end()) return found->second;
        constexpr double kSeconds = 60;
        const double now = Clock::UnscaledTime();
        if (recent_.size() >= capacity_ || now > since_ + kSeconds) {
            since_ = now;
            older_ = std::move(recent_);
            recent_.clear();
        }
        if (auto found = older_.find(key); found != older_.end()) {
            auto node = older_.extract(found);
            return recent_.insert(std::move(node)).position->second;
        }
        return recent_.emplace(key, make()).first->second;
    }
    void Clear() {
        recent_.clear();
        older_.clear();
    }

private:
    size_t capacity_;
    double since_ = 0;
    std::unordered_map<Key, Value, Hash> recent_, older_;
};

}  // namespace talvenor
