#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

/// What a chest or a gift box holds: an item's id once for each piece.
struct CatalogItemContainerInfo {
    List<Text> ItemContents;
    Map<Text, int> VirtualCurrencyContents;
};

/// What the account service knows about a kind of item.
struct CatalogItem {
    Text ItemId, ItemClass, DisplayName, Description, CustomData, ItemImageUrl;
    std::shared_ptr<CatalogItemContainerInfo> Container;  // null when it holds nothing
};

/// All kinds of items; fetched once, after the first login.
class PFCatalog {
public:
    static void StartDownloadCatalog();
    static bool IsDownloaded() { return !items_.empty(); }
    /// Null when there is no such item, or no catalog yet.
    static const CatalogItem* FindCatalogItem(const Text& itemId) { return items_.Find(itemId); }

private:
    static inline Map<Text, CatalogItem> items_ = kEmpty;
};

}  // namespace talvenor
