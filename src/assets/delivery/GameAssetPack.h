#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/scene/Component.h"
#include "platform/AssetDelivery.h"

namespace talvenor {

class AssetBundle;

/// A download of a pack from the app store. The pack is either one bundle, or a folder of loose pictures.
class GameAssetPack : public Component {
public:
    void InitializeAssetPack(std::string_view name, bool isSingleAssetBundle);
    void StartAssetPackSizeQuery();
    /// Does nothing if the download has already begun.
    void StartDownload();
    /// Opens the app store's dialog, which asks the player whether the mobile connection may be used.
    void RequestCellularDataDownload();

    bool IsDownloadActive() const { return static_cast<bool>(request_); }
    AssetDeliveryStatus GetStatus() const { return request_ ? request_->status : AssetDeliveryStatus(); }
    AssetDeliveryErrorCode GetError() const { return request_ ? request_->error : AssetDeliveryErrorCode(); }
    float GetDownloadProgress() const { return request_ ? request_->progress : 0; }
    bool IsDownloaded() const;

    // Both functions end the request and return what was downloaded.
    std::shared_ptr<AssetBundle> FinishBundleDownload();
    std::shared_ptr<AssetPackRequest> FinishPackDownload() { return std::exchange(request_, nullptr); }

    const std::string& AssetPackName() const { return name_; }
    bool IsSingleAssetBundlePack() const { return isSingleAssetBundle_; }
    int64_t AssetPackSize() const { return size_; }
    bool IsAssetPackSizeValid() const { return isSizeValid_; }
    bool IsCellularConfirmationActive() const { return isConfirming_; }
    bool DidApproveCellularData() const { return didApprove_; }

private:
    std::string name_;
    std::shared_ptr<AssetPackRequest> request_;
    int64_t size_ = 0;
    bool isSingleAssetBundle_ = false, isSizeValid_ = false, isConfirming_ = false, didApprove_ = false;
};

}  // namespace talvenor
