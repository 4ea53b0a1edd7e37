#pragma once

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/math/Random.h"
#include "engine/values/List.h"

namespace talvenor {

namespace GenericExtension {

/// Returns the random source for choices that must not disturb the battle's random numbers. Its seed comes
/// from the clock; tests may set another one.
Random& rng();

/// Shuffles a list in place.
template <std::ranges::random_access_range C>
void ShuffleList(C& list, Random& random = rng()) {
    for (int n = static_cast<int>(std::ranges::size(list)); n > 1;) {
        int k = random.Int(0, n--);
        std::swap(list[k], list[n]);
    }
}

}  // namespace GenericExtension

namespace ExtensionMethods {

/// Returns up to `elementsCount` random elements, each at most once, in random order.
template <std::ranges::range C>
auto GetRandomElements(const C& collection, int elementsCount) {
    List<std::ranges::range_value_t<C>> drawn(std::ranges::begin(collection), std::ranges::end(collection));
    GenericExtension::ShuffleList(drawn);
    drawn.resize(std::min(drawn.size(), static_cast<size_t>(std::max(elementsCount, 0))));
    return drawn;
}

}  // namespace ExtensionMethods

namespace Extensions {

/// Returns a random element, or a default value if the collection is empty.
template <std::ranges::random_access_range C>
auto GetRandom(const C& collection, Random& random = Random::Battle()) -> std::ranges::range_value_t<C> {
    if (std::ranges::empty(collection)) return {};
    return std::ranges::begin(collection)[random.Int(0, static_cast<int>(std::ranges::size(collection)))];
}

/// Returns a random element. The chance of each element is in proportion to the weight that `weightOf`
/// returns for it.
template <std::ranges::random_access_range C, class Weight>
auto GetRandomByWeight(const C& collection, const Weight& weightOf) -> std::ranges::range_value_t<C> {
    if (std::ranges::empty(collection)) return {};
    float left = 0;
    for (const auto& element : collection) left += weightOf(element);
    left = Random::Battle().Float(0, left);
    for (const auto& element : collection)
        if ((left -= weightOf(element)) < 0) return element;
    return *std::ranges::rbegin(collection);
}

}  // namespace Extensions
}  // namespace talvenor
