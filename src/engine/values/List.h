#pragma once

#include <algorithm>
#include <initializer_list>
#include <type_traits>
#include <vector>

#include "engine/values/Text.h"

namespace talvenor {

namespace detail {
/// The type that a list stores. A list of bool stores bytes, because std::vector<bool> has no elements to
/// point at.
template <class T>
using Stored = std::conditional_t<std::is_same_v<T, bool>, unsigned char, T>;
}  // namespace detail

/// A vector that can be null. Null differs from empty only in the codecs, in comparisons and in IsNull().
template <class T>
class List : public std::vector<detail::Stored<T>> {
    using Base = std::vector<detail::Stored<T>>;

public:
    List() : null_(true) {}
    List(std::nullptr_t) : null_(true) {}
    List(Empty) {}
    List(std::initializer_list<detail::Stored<T>> items) : Base(items) {}
    List(Base items) : Base(std::move(items)) {}
    explicit List(size_t count) : Base(count) {}
    List(size_t count, const detail::Stored<T>& value) : Base(count, value) {}
    template <std::input_iterator It>
    List(It first, It last) : Base(first, last) {}

    bool IsNull() const { return null_ && this->empty(); }
    int Count() const { return static_cast<int>(this->size()); }

    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    int IndexOf(const T& item) const {
        auto at = std::find(this->begin(), this->end(), item);
        return at == this->end() ? -1 : static_cast<int>(at - this->begin());
    }
    /// Removes the first equal item. Returns whether there was one.
    bool Remove(const T& item) {
        auto at = std::find(this->begin(), this->end(), item);
        if (at == this->end()) return false;
        this->erase(at);
        return true;
    }
    void RemoveAt(int index) { this->erase(this->begin() + index); }

    friend bool operator==(const List& a, const List& b) {
        return a.IsNull() == b.IsNull() && static_cast<const Base&>(a) == static_cast<const Base&>(b);
    }

private:
    bool null_ = false;
};

}  // namespace talvenor
