#pragma once

#include <cstdint>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Label;
class Slider;

/// Shows how many megabytes GameAssetBundleManager has downloaded. Hidden until the download begins.
class DownloadAssetUI : public Component {
public:
    Ref<SceneObject> progressContent;
    Ref<Slider> downloadProgressBar;
    Ref<Label> txtDownloaded, txtTotalDownload, txtStatus;

    void ShowProgressBar(uint64_t totalBytes);
    /// Hides the progress, and begins the login if it hasn't begun yet.
    void OnCompletedDownload();

    void OnCreated() override;
    void OnFrame() override;

private:
    void OnTotalDownloadedChanged(uint64_t totalBytes) { ShowProgressBar(totalBytes); }

    size_t curLengthDownload = 0;  // length of the longest text so far
    bool downloadDone = false, unpackingResource = false;
    uint64_t visualSizeDownload = 0, totalSizeDownloaded = 0;
};

}  // namespace talvenor
