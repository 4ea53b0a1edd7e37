#pragma once

#include "engine/core/Pooled.h"

namespace talvenor {

/// MakePooled for what holds lists and events: they keep their memory as well. Who gets one that was in use
/// finds it as new.
template <class T>
std::shared_ptr<T> MakeReused() {
    static auto& resting = *new std::vector<std::unique_ptr<T>>;  // outlives whoever still holds one
    if (resting.empty()) resting.push_back(std::make_unique<T>());
    T* object = resting.back().release();
    resting.pop_back();
    const auto rest = [](T* used) {
        static const T unused;
        *used = unused;
        resting.emplace_back(used);
    };
    return {object, rest, detail::FreeList<T>()};
}

}  // namespace talvenor
