#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class Toggle;

/// The settings, as a page of the player's profile: what the device remembers, and buttons for everything
/// about the account.
class PopupProfileSettingTab : public Component {
public:
    Ref<Toggle> Music, SFX, FPS, Notch, Shake;
    Ref<Button> btnRedemptionCode;

    /// Call this when the profile has opened.
    void Shown();

    void OnMusicToggle(int isOn);
    void OnSFXToggle(int isOn);
    void OnSetMaxFPS(int isOn);
    void OnNotchToggle(int isOn);
    void OnSetShake(int isOn);

    void OnBtnDailyLoginClick();
    void OnBtnLanguageClick();
    void OnBtnLinkClick();
    void OnBtnSwitchClick();
    void OnBtnChangeServerClick();
    void OnBtnTermOfServicesClick();
    void OnBtnCommunityClick();
    void OnClickedHelpButton();
    /// Shows the redemption code's button after several taps, because some stores don't want it to be seen at
    /// once.
    void OnClickedTriggerRedemptionCode();

private:
    int countTriggerRedemptionCode_ = 0;
};

}  // namespace talvenor
