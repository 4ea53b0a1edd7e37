#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Toggle;

/// The settings that matter while a battle runs, and the way out of it.
class PopupSetting : public UIDialog {
public:
    Ref<Toggle> Music, SFX, FPS;
    Ref<Button> btnQuit;

    void OnMusicToggle(int isOn);
    void OnSFXToggle(int isOn);
    /// Limits the frame rate if `isOn` isn't 0.
    void OnSetMaxFPS(int isOn);
    void OnQuitClick();

    void Init() override;
    void Shown() override;
};

}  // namespace talvenor
