#pragma once

#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor::backend {

/// Something that a store may offer: content/handmade/Stores.json.
struct Ware {
    Text itemId;
    int quantity = 1, price = 0;
    float saleOff = 0;
};

/// Returns up to `most` random wares of a store.
List<Ware> PickRandomWares(std::string_view store, size_t most);

}  // namespace talvenor::backend
