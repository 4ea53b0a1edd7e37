#pragma once

#include <functional>
#include <memory>
#include <thread>
#include <vector>

namespace talvenor {

/// A pool that reuses records. It keeps up to `size` of them, and drops the rest.
template <class T>
class KObjectPool {
public:
    using Item = std::shared_ptr<T>;

    explicit KObjectPool(std::function<Item()> factory, int size = 2 * std::thread::hardware_concurrency())
        : items_(size), factory_(std::move(factory)) {}

    Item Allocate() {
        for (Item& item : items_)
            if (item) return std::exchange(item, nullptr);
        return CreateInstance();
    }
    void Free(Item item) {
        for (Item& slot : items_)
            if (!slot) {
                slot = std::move(item);
                return;
            }
    }
    int Length() const { return static_cast<int>(items_.size()); }
    Item CreateInstance() const { return factory_(); }

private:
    std::vector<Item> items_;
    std::function<Item()> factory_;
};

}  // namespace talvenor
