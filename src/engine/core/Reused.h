#pragma once

#include "engine/core/Pooled.h"

namespace talvenor {

/// Does the same as MakePooled for objects that contain lists and events, and keeps the memory of these as
/// well. A used object is reset before it is reused.
template <class T>
std::shared_ptr<T> MakeReused() {
    static auto& resting = *new std::vector<std::unique_ptr<T>>;  // outlives all objects that are in use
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
