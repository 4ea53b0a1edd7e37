#include "assets/delivery/GameAssetPack.h"

#include "engine/core/Log.h"
#include "engine/io/AssetBundle.h"
#include "engine/time/Routine.h"

namespace talvenor {

void GameAssetPack::InitializeAssetPack(std::string_view name, bool isSingleAssetBundle) {
    name_ = name;
    isSingleAssetBundle_ = isSingleAssetBundle;
    StartAssetPackSizeQuery();
}

void GameAssetPack::StartAssetPackSizeQuery() {
    AssetDelivery::Instance()->GetDownloadSize(name_, [self = Ref(this)](std::optional<int64_t> size) {
        if (!self) return;
        if (!size) return LogError("Error getting download size for {}", self->name_);
        self->size_ = *size;
        self->isSizeValid_ = true;
    });
}

void GameAssetPack::StartDownload() {
    if (!request_) request_ = AssetDelivery::Instance()->Retrieve(name_);
}

bool GameAssetPack::IsDownloaded() const {
    return isSingleAssetBundle_ && request_ ? request_->IsDone()
                                            : AssetDelivery::Instance()->IsDownloaded(name_);
}

std::shared_ptr<AssetBundle> GameAssetPack::FinishBundleDownload() {
    const auto request = std::exchange(request_, nullptr);
    return request ? AssetBundle::Open(name_, request->folder) : nullptr;
}

void GameAssetPack::RequestCellularDataDownload() {
    if (std::exchange(isConfirming_, true)) return;
    didApprove_ = false;
    AssetDelivery::Instance()->ShowCellularDataConfirmation([self = Ref(this)](ConfirmationResult answer) {
        if (!self) return;
        if (answer != ConfirmationResult::Accepted) {
            self->isConfirming_ = false;
            return;
        }
        self->Run([self]() -> Routine {
            const std::function<bool()> goesOn = [self] {
                return self->GetStatus() != AssetDeliveryStatus::WaitingForWifi;
            };
            co_await Until(goesOn);
            self->didApprove_ = true;
            self->isConfirming_ = false;
        });
    });
}

}  // namespace talvenor
