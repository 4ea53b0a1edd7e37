#pragma once

#include <algorithm>
#include <bit>
#include <memory>
#include <new>
#include <vector>

namespace talvenor {

namespace detail {
/// Keeps the memory of objects and short lists for the next ones of the same kind. For the main thread alone.
/// Under the address sanitizer all memory goes back at once, so that it finds what is used too long.
template <class T>
struct FreeList {
    using value_type = T;

    FreeList() = default;
    template <class U>
    FreeList(const FreeList<U>&) {}

    T* allocate(size_t count) {
        const size_t kind = KindOf(count);
        if (kind >= kKinds) return static_cast<T*>(::operator new(count * sizeof(T)));
        Spare* memory = free_[kind];
        if (!memory) return static_cast<T*>(::operator new(std::max(sizeof(T) << kind, sizeof(Spare))));
        free_[kind] = memory->next;
        return reinterpret_cast<T*>(memory);
    }
    void deallocate(T* memory, size_t count) {
        const size_t kind = KindOf(count);
        if (kind >= kKinds) return ::operator delete(memory);
        free_[kind] = new (memory) Spare{free_[kind]};
    }
    template <class U>
    bool operator==(const FreeList<U>&) const {
        return true;
    }

private:
    struct Spare {
        Spare* next;
    };
#ifdef __SANITIZE_ADDRESS__
    static constexpr size_t kKinds = 0;
#else
    static constexpr size_t kKinds = 7;  // for 1, 2, 4 ... 64 objects
#endif
    static size_t KindOf(size_t count) { return std::bit_width(count - 1); }
    static inline Spare* free_[kKinds + 1] = {};
};
}  // namespace detail

/// std::make_shared for what a fight makes and drops all the time: hits, shields, changes of stats. Once the
/// fight is warm it takes no new memory.
template <class T, class... Args>
std::shared_ptr<T> MakePooled(Args&&... args) {
    return std::allocate_shared<T>(detail::FreeList<T>(), std::forward<Args>(args)...);
}

/// A list for the same purpose.
template <class T>
using PooledList = std::vector<T, detail::FreeList<T>>;

}  // namespace talvenor
