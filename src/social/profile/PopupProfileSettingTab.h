#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class Toggle;

/// The settings, as a page of the player's profile.
class PopupProfileSettingTab : public Component {
public:
    Ref<Toggle> Music, SFX, FPS, Notch, Shake;
    Ref<Button> btnRedemptionCode;
    Ref<Button> btnHelp, btnTerms;  // hidden if this installation has no address for them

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
    /// Shows the button for redemption codes after several taps on iOS, where it is hidden at first.
    void OnClickedTriggerRedemptionCode();

private:
    int countTriggerRedemptionCode_ = 0;
};

}  // namespace talvenor
