#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(AssetDeliveryStatus, int, Pending, Retrieving, Available, Loading, Loaded, Failed, WaitingForWifi)
ENUM(AssetDeliveryErrorCode, int, NoError = 0, PackUnavailable = -2)
ENUM(ConfirmationResult, int, NoAnswer, Accepted, Denied)

/// A pack of content on its way from the store.
struct AssetPackRequest {
    AssetDeliveryStatus status{};
    AssetDeliveryErrorCode error{};
    float progress = 0;  // of the download, 0 to 1
    std::string folder;  // where the pack is, once it is loaded

    bool IsDone() const {
        return status == AssetDeliveryStatus::Loaded || status == AssetDeliveryStatus::Failed;
    }
};

/// Content packs that the store delivers separately from the game. Without a store, a pack is a folder in
/// content/handmade/AssetPacks, and needs no download. Code for a platform with a store derives from this and
/// replaces Instance().
class AssetDelivery {
public:
    virtual ~AssetDelivery() = default;
    static std::shared_ptr<AssetDelivery>& Instance();

    virtual bool IsDownloaded(std::string_view pack);
    virtual std::shared_ptr<AssetPackRequest> Retrieve(std::string_view pack);
    /// Asks the store how much there is to download for a pack. `done` gets nullopt if the store doesn't know
    /// the pack.
    virtual void GetDownloadSize(std::string_view pack, std::function<void(std::optional<int64_t>)> done);
    /// Asks whether the device may download over its mobile connection. Without a store, the answer is yes.
    virtual void ShowCellularDataConfirmation(std::function<void(ConfirmationResult)> done);
};

}  // namespace talvenor
