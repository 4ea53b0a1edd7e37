#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/values/Text.h"

namespace talvenor {

/// A map that is walked in the order its keys were added; a replaced value keeps its place. Game logic takes
/// the first entry that fits, so the order matters. Like List it can be null. References to values are valid
/// until the next key is added or removed.
template <class K, class V, class Allocator = std::allocator<std::pair<K, V>>>
class Map {
public:
    using Entry = std::pair<K, V>;

    Map() : null_(true) {}
    Map(std::nullptr_t) : null_(true) {}
    Map(Empty) {}
    Map(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) (*this)[entry.first] = entry.second;
    }

    bool IsNull() const { return null_ && entries_.empty(); }
    bool empty() const { return entries_.empty(); }
    size_t size() const { return entries_.size(); }
    int Count() const { return static_cast<int>(entries_.size()); }
    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }
    /// Returns the entry at a place of the map's order.
    Entry& At(size_t place) { return entries_[place]; }
    const Entry& At(size_t place) const { return entries_[place]; }

    /// Returns the value of a key, or null if the map doesn't have the key.
    template <class Key>
    V* Find(const Key& key) {
        size_t place = PlaceOf(key);
        return place == kNone ? nullptr : &entries_[place].second;
    }
    template <class Key>
    const V* Find(const Key& key) const {
        return const_cast<Map*>(this)->Find(key);
    }
    template <class Key>
    bool Contains(const Key& key) const {
        return PlaceOf(key) != kNone;
    }
    /// Returns the value of a key, or `missing` if the map doesn't have the key.
    template <class Key>
    V Get(const Key& key, V missing = {}) const {
        const V* value = Find(key);
        return value ? *value : missing;
    }

    V& operator[](const K& key) {
        size_t place = PlaceOf(key);
        return place == kNone ? Append(key, V{}) : entries_[place].second;
    }
    /// Adds a new key. Throws if the map has it already.
    V& Add(const K& key, V value) {
        if (Contains(key)) throw std::invalid_argument("the map has this key already");
        return Append(key, std::move(value));
    }
    template <class Key>
    bool Remove(const Key& key) {
        size_t place = PlaceOf(key);
        if (place == kNone) return false;
        entries_.erase(entries_.begin() + place);
        if (!index_.empty()) BuildIndex();
        return true;
    }
    void clear() {
        entries_.clear();
        index_.clear();
        null_ = false;
    }
    void reserve(size_t count) { entries_.reserve(count); }

    friend bool operator==(const Map& a, const Map& b) {
        return a.IsNull() == b.IsNull() && a.entries_ == b.entries_;
    }

private:
    static constexpr size_t kNone = static_cast<size_t>(-1);
    static constexpr size_t kMaxWithoutIndex = 12;  // up to this size, a simple search is faster than hashing

    template <class Key>
    static size_t HashOf(const Key& key) {
        if constexpr (std::is_convertible_v<const Key&, std::string_view>) {
            return std::hash<std::string_view>()(key);
        } else {
            return std::hash<K>()(key) * 0x9E3779B97F4A7C15ull >> 20;
        }
    }

    template <class Key>
    size_t PlaceOf(const Key& key) const {
        if (index_.empty()) {
            for (size_t i = 0; i < entries_.size(); ++i)
                if (entries_[i].first == key) return i;
            return kNone;
        }
        size_t mask = index_.size() - 1;
        for (size_t at = HashOf(key) & mask; index_[at]; at = (at + 1) & mask)
            if (entries_[index_[at] - 1].first == key) return index_[at] - 1;
        return kNone;
    }

    V& Append(const K& key, V value) {
        entries_.emplace_back(key, std::move(value));
        if (entries_.size() > kMaxWithoutIndex || !index_.empty()) {
            if (index_.size() < entries_.size() * 2) {
                BuildIndex();
            } else {
                Note(entries_.size() - 1);
            }
        }
        return entries_.back().second;
    }
    void BuildIndex() {
        size_t size = 32;
        while (size < entries_.size() * 3) size *= 2;
        index_.assign(size, 0);
        for (size_t i = 0; i < entries_.size(); ++i) Note(i);
    }
    void Note(size_t place) {
        size_t mask = index_.size() - 1;
        size_t at = HashOf(entries_[place].first) & mask;
        while (index_[at]) at = (at + 1) & mask;
        index_[at] = static_cast<uint32_t>(place + 1);
    }

    std::vector<Entry, Allocator> entries_;
    std::vector<uint32_t, typename std::allocator_traits<Allocator>::template rebind_alloc<uint32_t>>
        index_;  // open addressing, place + 1; empty until the map is large
    bool null_ = false;
};

}  // namespace talvenor
