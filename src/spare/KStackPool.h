#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <thread>
#include <vector>

namespace talvenor {

/// A pool that reuses records. It hands out the record that was given back last, and grows as needed.
template <class T>
class KStackPool {
public:
    using Item = std::shared_ptr<T>;

    explicit KStackPool(std::function<Item()> factory,
                        size_t capacity = 2 * std::thread::hardware_concurrency())
        : factory_(std::move(factory)) {
        stack_.reserve(capacity);
    }

    Item Allocate() {
        if (stack_.empty()) return factory_();
        Item item = std::move(stack_.back());
        stack_.pop_back();
        return item;
    }
    /// Gives a record back. Does nothing if the pool already has it.
    void Free(Item item) {
        if (std::ranges::find(stack_, item) == stack_.end()) stack_.push_back(std::move(item));
    }
    int Size() const { return static_cast<int>(stack_.size()); }
    void Clear() { stack_.clear(); }

private:
    std::function<Item()> factory_;
    std::vector<Item> stack_;
};

/// A pool of records that are made by their default constructor.
template <class T>
class KCreator {
public:
    KStackPool<T>& Pool() { return pool_; }
    std::shared_ptr<T> Create() { return pool_.Allocate(); }
    void Free(std::shared_ptr<T> data) { pool_.Free(std::move(data)); }

private:
    KStackPool<T> pool_{[] { return std::make_shared<T>(); }};
};

}  // namespace talvenor
