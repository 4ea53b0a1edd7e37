#include "data/PFCatalog.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Settings.h"
#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

void PFCatalog::StartDownloadCatalog() {
    playfab::Json request = playfab::Json::object();
    if (const std::string version = Settings::Get("playFab.catalogVersion"); !version.empty())
        request["CatalogVersion"] = version;
    PlayFabClient::Ask("GetCatalogItems", request, [](const playfab::Json& data, const PlayFabError& error) {
        if (error) return;
        const playfab::Json& items = playfab::MemberOf(data, "Catalog");
        LogInfo("Download Catalog successful, size = {}", items.size());
        items_.clear();
        for (const auto& json : items) {
            CatalogItem item;
            const std::string reason = ReadParsedJson(TypeOf<CatalogItem>::value, &item, json);
            if (!reason.empty() || item.ItemClass.empty())
                LogError("The catalog's item {} has no class {}", item.ItemId, reason);
            else
                items_[item.ItemId] = item;
        }
        NewComerLoginReward.clear();
        for (const auto& [id, item] : items_)
            if (item.ItemClass == "NewComerLogin") NewComerLoginReward.push_back(&item);
        if (OnDownloadCompleted) OnDownloadCompleted();
    });
}

}  // namespace talvenor
