#pragma once

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/math/Random.h"
#include "engine/values/List.h"

namespace talvenor {

namespace GenericExtension {

/// For draws that must not disturb the battle's. Seeded from the clock; tests may seed it.
Random& rng();

template <std::ranges::random_access_range C>
void ShuffleList(C& list) {
    for (int n = static_cast<int>(std::ranges::size(list)); n > 1;) {
        int k = rng().Int(0, n--);
        std::swap(list[k], list[n]);
    }
}

}  // namespace GenericExtension

namespace ExtensionMethods {

/// Some of the elements, each at most once, in any order.
template <std::ranges::range C>
auto GetRandomElements(const C& collection, int elementsCount) {
    List<std::ranges::range_value_t<C>> drawn(std::ranges::begin(collection), std::ranges::end(collection));
    GenericExtension::ShuffleList(drawn);
    drawn.resize(std::min(drawn.size(), static_cast<size_t>(std::max(elementsCount, 0))));
    return drawn;
}

}  // namespace ExtensionMethods
}  // namespace talvenor
