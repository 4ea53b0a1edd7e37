#pragma once

#include <cstdint>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Label;
class Slider;

/// How many megabytes of GameAssetBundleManager's download have come. Nothing is seen before it begins.
class DownloadAssetUI : public Component {
public:
    Ref<SceneObject> progressContent;
    Ref<Slider> downloadProgressBar;
    Ref<Label> txtDownloaded, txtTotalDownload, txtStatus;

    void ShowProgressBar(uint64_t totalBytes);
    /// The login can begin now.
    void OnCompletedDownload();

    void OnCreated() override;
    void OnFrame() override;

private:
    void OnTotalDownloadedChanged(uint64_t totalBytes) { ShowProgressBar(totalBytes); }

    size_t curLengthDownload = 0;  // of the longest text so far: the others keep their digits in place
    bool downloadDone = false, unpackingResource = false;
    uint64_t visualSizeDownload = 0, totalSizeDownloaded = 0;
};

}  // namespace talvenor
