#include "app/DownloadAssetUI.h"

#include <algorithm>
#include <cmath>

#include "app/GameAuthenUIv2.h"
#include "app/LaunchGameUI.h"
#include "assets/delivery/GameAssetBundleManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

DESCRIBE(DownloadAssetUI,
         MEMBERS(progressContent, downloadProgressBar, txtDownloaded, txtTotalDownload, txtStatus));

void DownloadAssetUI::OnCreated() {
    const Ref<GameAssetBundleManager> bundles = GameAssetBundleManager::Instance();
    if (!bundles) return;
    bundles->OnTotalDownloadedChanged.Add<&DownloadAssetUI::OnTotalDownloadedChanged>(this);
    bundles->OnCompletedAllDownload.Add<&DownloadAssetUI::OnCompletedDownload>(this);
}

void DownloadAssetUI::ShowProgressBar(uint64_t totalBytes) {
    totalSizeDownloaded = totalBytes;
    if (downloadDone || unpackingResource || progressContent->IsActive()) return;
    progressContent->SetActive(true);
    txtStatus->Owner().SetActive(true);
    txtStatus->SetText(Translate("UI_DOWNLOAD"));
}

void DownloadAssetUI::OnCompletedDownload() {
    if (std::exchange(downloadDone, true)) return;
    progressContent->SetActive(false);
    txtStatus->Owner().SetActive(false);
    if (ServerAPINetwork::Instance().LoginStep == LOGIN_STEP::NONE)
        LaunchGameUI::Instance()->gameAuthUI->CheckAndLogin();
}

static std::string Megabytes(uint64_t bytes) {
    return FormatNumber(std::nearbyint(std::ldexp(static_cast<double>(bytes), -20) * 100) / 100);
}

void DownloadAssetUI::OnFrame() {
    if (unpackingResource || visualSizeDownload >= totalSizeDownloaded) return;
    const uint64_t total = GameAssetBundleManager::Instance()->TotalSizeDownload;
    const float share = 1 - std::pow(0.9f, Clock::UnscaledFrameTime() * 60);
    const auto step =
        static_cast<uint64_t>(static_cast<float>(totalSizeDownloaded - visualSizeDownload) * share);
    visualSizeDownload = downloadDone ? total : visualSizeDownload + std::max<uint64_t>(step, 1);
    downloadProgressBar->SetValue(static_cast<float>(visualSizeDownload) / static_cast<float>(total));
    std::string downloaded = Megabytes(std::min(visualSizeDownload, total));
    if (downloaded.find('.') == downloaded.npos)  // padded with zeros, so that the text doesn't jump
        downloaded += ".00";
    else if (downloaded.size() < curLengthDownload)
        downloaded += '0';
    curLengthDownload = std::max(curLengthDownload, downloaded.size());
    txtDownloaded->SetText(downloaded + "/");
    txtTotalDownload->SetText(Megabytes(total) + "MB");
    if (downloadProgressBar->Value() < 1) return;
    unpackingResource = true;
    txtStatus->SetText(Translate("UI_UNPACKING_RESOURCE"));
    progressContent->SetActive(false);
}

}  // namespace talvenor
