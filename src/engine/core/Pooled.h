#pragma once

#include <algorithm>
#include <bit>
#include <memory>
#include <new>
#include <vector>

namespace talvenor {

template <class K, class V, class Allocator>
class Map;

namespace detail {
/// An allocator that keeps the memory of objects and short lists, and reuses it for others of the same type.
/// Only the main thread may use it. Under the address sanitizer it keeps nothing, so that use after free is
/// found.
template <class T>
struct FreeList {
    using value_type = T;

    FreeList() = default;
    template <class U>
    FreeList(const FreeList<U>&) {}

    T* allocate(size_t count) {
        const size_t kind = KindOf(count);
        if (kind >= kKinds) return static_cast<T*>(::operator new(count * sizeof(T)));
        if (!free_[kind]) AllocateMore(kind);
        Spare* memory = free_[kind];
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
    /// Allocates many blocks of one size at once, so that growing demand needs few allocations.
    static void AllocateMore(size_t kind) {
        const size_t size = std::max(sizeof(T) << kind, sizeof(Spare)),
                     more = std::max<size_t>(8, made_[kind]);
        char* memory = static_cast<char*>(::operator new(size* more));
        for (size_t i = 0; i < more; ++i) free_[kind] = new (memory + i * size) Spare{free_[kind]};
        made_[kind] += more;
    }
    static size_t KindOf(size_t count) { return std::bit_width(count - 1); }
    static inline Spare* free_[kKinds + 1] = {};
    static inline size_t made_[kKinds + 1] = {};
};
}  // namespace detail

/// Does the same as std::make_shared, for objects that are created and dropped all the time, such as changes
/// of stats in a fight. It reuses their memory.
template <class T, class... Args>
std::shared_ptr<T> MakePooled(Args&&... args) {
    return std::allocate_shared<T>(detail::FreeList<T>(), std::forward<Args>(args)...);
}

/// A list and a map (engine/values/Map.h) that reuse memory in the same way.
template <class T>
using PooledList = std::vector<T, detail::FreeList<T>>;
template <class K, class V>
using PooledMap = Map<K, V, detail::FreeList<std::pair<K, V>>>;

}  // namespace talvenor
