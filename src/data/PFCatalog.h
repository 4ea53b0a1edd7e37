#pragma once

#include <functional>
#include <vector>

#include "engine/values/Map.h"
#include "model/items/CatalogItem.h"

namespace talvenor {

/// The catalog of all items, which is fetched at the login unless it is known already.
class PFCatalog {
public:
    static void StartDownloadCatalog();
    static bool IsDownloaded() { return !items_.empty(); }
    /// Returns null if there is no such item, or if the catalog hasn't been fetched.
    static const CatalogItem* FindCatalogItem(const Text& itemId) { return items_.Find(itemId); }
    static bool IsContainItem(const Text& itemId) { return items_.Contains(itemId); }
    /// The items of the class "NewComerLogin", which reward new players for their first days.
    static inline std::vector<const CatalogItem*> NewComerLoginReward;
    static inline std::function<void()> OnDownloadCompleted;

private:
    static inline Map<Text, CatalogItem> items_ = kEmpty;
};

}  // namespace talvenor
