#include "platform/AssetDelivery.h"

#include <filesystem>

#include "engine/io/Files.h"
#include "engine/time/After.h"

namespace talvenor {

static std::string FolderOf(std::string_view pack) {
    return Files::StaysInside(pack) ? Files::Content("handmade/AssetPacks/" + std::string(pack))
                                    : std::string();
}

std::shared_ptr<AssetDelivery>& AssetDelivery::Instance() {
    static auto instance = std::make_shared<AssetDelivery>();
    return instance;
}

bool AssetDelivery::IsDownloaded(std::string_view pack) {
    std::error_code missing;
    return !pack.empty() && std::filesystem::is_directory(FolderOf(pack), missing);
}

std::shared_ptr<AssetPackRequest> AssetDelivery::Retrieve(std::string_view pack) {
    auto request = std::make_shared<AssetPackRequest>();
    AfterUnscaled(0, [request, isHere = IsDownloaded(pack), folder = FolderOf(pack)] {
        request->status = isHere ? AssetDeliveryStatus::Loaded : AssetDeliveryStatus::Failed;
        request->error = isHere ? AssetDeliveryErrorCode::NoError : AssetDeliveryErrorCode::PackUnavailable;
        request->progress = isHere ? 1 : 0;
        request->folder = folder;
    });
    return request;
}

void AssetDelivery::GetDownloadSize(std::string_view pack, std::function<void(std::optional<int64_t>)> done) {
    AfterUnscaled(0, [isHere = IsDownloaded(pack), done = std::move(done)] {
        done(isHere ? std::optional<int64_t>(0) : std::nullopt);
    });
}

void AssetDelivery::ShowCellularDataConfirmation(std::function<void(ConfirmationResult)> done) {
    AfterUnscaled(0, [done = std::move(done)] { done(ConfirmationResult::Accepted); });
}

}  // namespace talvenor
