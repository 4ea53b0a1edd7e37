#pragma once

#include <functional>
#include <memory>
#include <vector>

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

/// All kinds of items; fetched once, after the first login.
class PFCatalog {
public:
    static void StartDownloadCatalog();
    static bool IsDownloaded() { return !items_.empty(); }
    /// Null when there is no such item, or no catalog yet.
    static const CatalogItem* FindCatalogItem(const Text& itemId) { return items_.Find(itemId); }
    static bool IsContainItem(const Text& itemId) { return items_.Contains(itemId); }
    /// What new players get on their first days, in this order.
    static inline std::vector<const CatalogItem*> NewComerLoginReward;
    static inline std::function<void()> OnDownloadCompleted;

private:
    static inline Map<Text, CatalogItem> items_ = kEmpty;
};

}  // namespace talvenor
