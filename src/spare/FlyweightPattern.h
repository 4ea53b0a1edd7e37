#pragma once

#include "engine/values/Map.h"

namespace talvenor {

/// Values that many objects share, each with a key.
template <class K, class V>
class FlyweightPattern {
public:
    /// Returns V() if the key has no value.
    V GetValue(const K& key) const { return values_.Get(key); }
    /// Throws if the key already has a value.
    void Add(const K& key, V value) { values_.Add(key, std::move(value)); }
    bool ContainsKey(const K& key) const { return values_.Contains(key); }

private:
    Map<K, V> values_;
};

}  // namespace talvenor
