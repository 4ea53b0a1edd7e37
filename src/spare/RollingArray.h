#pragma once

#include <stdexcept>
#include <string>
#include <vector>

namespace talvenor {

/// Keeps the last `arraySize` values. Number 0 is the oldest.
template <class T>
class RollingArray {
public:
    explicit RollingArray(int arraySize) : array_(arraySize) {}

    void Append(T element) {
        array_[next_] = std::move(element);
        next_ = (next_ + 1) % Capacity();
        if (count_ < Capacity()) ++count_;
    }
    void Clear() { next_ = count_ = 0; }
    int Count() const { return count_; }
    bool IsEmpty() const { return count_ == 0; }

    T& operator[](int i) {
        if (i < 0 || i >= count_)
            throw std::out_of_range("Index " + std::to_string(i) +
                                    " (current count: " + std::to_string(count_) + ") is out of range.");
        return array_[(i + next_ + Capacity() - count_) % Capacity()];
    }
    const T& operator[](int i) const { return const_cast<RollingArray&>(*this)[i]; }
    const T& OldestElement() const { return (*this)[CheckedIndex(0)]; }
    const T& LatestElement() const { return (*this)[CheckedIndex(count_ - 1)]; }

    class Iterator {
    public:
        const T& operator*() const { return array_[i_]; }
        Iterator& operator++() { return ++i_, *this; }
        bool operator==(const Iterator& other) const { return i_ == other.i_; }

    private:
        friend class RollingArray;
        Iterator(const RollingArray& array, int i) : array_(array), i_(i) {}
        const RollingArray& array_;
        int i_;
    };
    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, count_}; }

private:
    int Capacity() const { return static_cast<int>(array_.size()); }
    int CheckedIndex(int i) const {
        if (IsEmpty()) throw std::out_of_range("The array is current empty.");
        return i;
    }

    std::vector<T> array_;
    int next_ = 0, count_ = 0;
};

}  // namespace talvenor
