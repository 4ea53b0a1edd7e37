#pragma once

#include <string_view>
#include <utility>

#include "engine/math/Random.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor::backend {

/// Something that a store may offer: content/Stores.json.
struct Ware {
    Text itemId;
    int quantity = 1, price = 0;
    float saleOff = 0;
};

/// Some of those under a store's name, in any order.
List<Ware> DrawWares(std::string_view store, size_t most);

template <class T>
void Shuffle(T& list, Random& random = Random::Battle()) {
    for (int i = static_cast<int>(list.size()) - 1; i > 0; --i)
        std::swap(list[i], list[random.Int(0, i + 1)]);
}

}  // namespace talvenor::backend
