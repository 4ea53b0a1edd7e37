#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Toggle;

/// The few settings that players look for in the menu. Their profile has more.
class UIMainMenuSettings : public UIDialog {
public:
    Ref<Toggle> Music, SFX, notchToggle, toggleFB, toggleGPGS;
    Ref<Button> btnLanguage;

    void OnMusicToggle(int isOn);
    void OnSFXToggle(int isOn);
    void OnNotchClick(int isOn);
    void OnFBToggleChanged(int isOn);
    void OnGPGSToggleChanged(int isOn);
    void OnClickLanguageSetting();
    void OnClickCredits();

    void Shown() override;
};

}  // namespace talvenor
