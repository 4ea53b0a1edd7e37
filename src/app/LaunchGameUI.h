#pragma once

#include "foundation/ManualSingletonMono.h"

namespace talvenor {

class DownloadAssetUI;
class GameAuthenUIv2;
class Image;
class Label;

/// The login screen, with the logo, the version and the progress of loading. The game returns to it when the
/// session ends.
class LaunchGameUI : public ManualSingletonMono<LaunchGameUI> {
public:
    Ref<GameAuthenUIv2> gameAuthUI;
    Ref<DownloadAssetUI> downloadAssetUI;
    Ref<Label> lbVersion;
    Ref<Image> imgLogo;

    /// Handles the back key.
    void OnEscapePressed();

    void OnCreated() override;
    void OnFirstFrame() override;
};

}  // namespace talvenor
