#pragma once

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

/// What the account service knows about a kind of item.
struct CatalogItem {
    Text ItemId, ItemClass, DisplayName, Description, CustomData, ItemImageUrl;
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
