#pragma once

#include <memory>
#include <new>
#include <vector>

namespace talvenor {

namespace detail {
/// Keeps the memory of single objects for the next one of the same kind. For the main thread alone.
template <class T>
struct FreeList {
    using value_type = T;

    FreeList() = default;
    template <class U>
    FreeList(const FreeList<U>&) {}

    T* allocate(size_t count) {
        std::vector<void*>& free = Free();
        if (count != 1 || free.empty()) return static_cast<T*>(::operator new(count * sizeof(T)));
        void* memory = free.back();
        free.pop_back();
        return static_cast<T*>(memory);
    }
    void deallocate(T* memory, size_t count) {
        if (count == 1)
            Free().push_back(memory);
        else
            ::operator delete(memory);
    }
    template <class U>
    bool operator==(const FreeList<U>&) const {
        return true;
    }

private:
    static std::vector<void*>& Free() {
        static auto* free = new std::vector<void*>;  // outlives whatever static object still holds one
        return *free;
    }
};
}  // namespace detail

/// std::make_shared for what a fight makes and drops all the time: hits, shields, changes of stats. Once the
/// fight is warm it takes no new memory.
template <class T, class... Args>
std::shared_ptr<T> MakePooled(Args&&... args) {
    return std::allocate_shared<T>(detail::FreeList<T>(), std::forward<Args>(args)...);
}

}  // namespace talvenor
