#pragma once

#include "engine/values/Map.h"

namespace talvenor {

/// Values that many share, by key.
template <class K, class V>
class FlyweightPattern {
public:
    /// V() when there is none.
    V GetValue(const K& key) const { return values_.Get(key); }
    /// Throws for a key that is there already.
    void Add(const K& key, V value) { values_.Add(key, std::move(value)); }
    bool ContainsKey(const K& key) const { return values_.Contains(key); }

private:
    Map<K, V> values_;
};

}  // namespace talvenor
