#include "data/PFCatalog.h"

#include "app/PlayFabClient.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CatalogItem, Member<&CatalogItem::ItemId>(), Member<&CatalogItem::ItemClass>(),
         Member<&CatalogItem::DisplayName>(), Member<&CatalogItem::Description>(),
         Member<&CatalogItem::CustomData>(), Member<&CatalogItem::ItemImageUrl>());

void PFCatalog::StartDownloadCatalog() {
    if (!PlayFabClient::Instance) return;
    PlayFabClient::Instance->GetCatalogItems([](const List<CatalogItem>& items) {
        LogInfo("Download Catalog successful, size = {}", items.size());
        items_.clear();
        for (const CatalogItem& item : items) {
            if (item.ItemClass.empty())
                LogError("The catalog's item {} has no class", item.ItemId);
            else
                items_[item.ItemId] = item;
        }
    });
}

}  // namespace talvenor
