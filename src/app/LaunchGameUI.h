#pragma once

#include "foundation/ManualSingletonMono.h"

namespace talvenor {

class DownloadAssetUI;
class GameAuthenUIv2;
class Image;
class Label;

/// The screen of the login: the logo, the version, and how far the game has come on its way to the menu.
/// Whatever ends a session leads back here.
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
