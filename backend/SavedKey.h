#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/describe/TypeOf.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor::backend {

/// The key of a number or a text that a feature saves in players' records:
///
///     const SavedKey kFreeGems("free gems today");
///     if (player.session[kFreeGems]++ >= kMax) throw Refusal{...};
///
/// Its text must never change, or all players lose what they have under it. A test compares all keys with
/// tests/net/wire-keys.tsv. So define them outside of functions, or else it doesn't find them.
struct SavedKey {
    Text text;

    explicit SavedKey(const char* text) : text(text) { All().emplace_back(text); }

    // These return one of several keys that begin alike, such as `kCode + "SUMMER"`.
    SavedKey operator+(std::string_view rest) const {
        SavedKey key = *this;
        key.text += rest;
        return key;
    }
    SavedKey operator+(int number) const { return *this + std::to_string(number); }

    static std::vector<std::string>& All() {
        static std::vector<std::string> all;
        return all;
    }
};

/// The numbers or texts that features save in a player's record.
template <class T, class Key = SavedKey>
struct SavedValues : Map<Text, T> {
    using Map<Text, T>::Map;

    T& operator[](const Key& key) { return Map<Text, T>::operator[](key.text); }
    T Get(const Key& key, T missing = {}) const { return Map<Text, T>::Get(key.text, missing); }
    const T* Find(const Key& key) const { return Map<Text, T>::Find(key.text); }
    bool Contains(const Key& key) const { return Find(key); }
    bool Remove(const Key& key) { return Map<Text, T>::Remove(key.text); }
};

}  // namespace talvenor::backend

namespace talvenor {
template <class T, class Key>
struct TypeOf<backend::SavedValues<T, Key>> : TypeOf<Map<Text, T>> {};
}  // namespace talvenor
