#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

/// What is in an item that can be opened.
struct CatalogItemContainer {
    List<Text> ItemContents = kEmpty;  // an id for each piece
    Map<Text, int> VirtualCurrencyContents = kEmpty;
};

/// What the account service knows about a kind of item.
struct CatalogItem {
    Text ItemId, ItemClass, DisplayName, Description, CustomData, ItemImageUrl;
    std::shared_ptr<CatalogItemContainer> Container;  // null for most
    Map<Text, int> VirtualCurrencyPrices = kEmpty;    // by code
    Map<Text, int> RealCurrencyPrices = kEmpty;       // in hundredths
};

}  // namespace talvenor
