#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

/// The contents of an item, such as a chest or a bundle.
struct CatalogItemContainer {
    List<Text> ItemContents = kEmpty;  // an id for each piece
    Map<Text, int> VirtualCurrencyContents = kEmpty;
};

/// What the account service knows about a kind of item.
struct CatalogItem {
    Text ItemId, ItemClass, DisplayName, Description, CustomData, ItemImageUrl;
    std::shared_ptr<CatalogItemContainer> Container;  // may be null
    Map<Text, int> VirtualCurrencyPrices = kEmpty;    // by code
    Map<Text, int> RealCurrencyPrices = kEmpty;
};

}  // namespace talvenor
