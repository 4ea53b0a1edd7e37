#include "social/profile/PopupProfileSettingTab.h"

#include "app/account/PopupLinkSwitchAccount.h"
#include "assets/audio/SoundSettings.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "foundation/QEVGameConst.h"
#include "platform/Device.h"
#include "platform/DisplaySettings.h"
#include "platform/FrameRateSettings.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupProfileSettingTab, Member<&Self::Music, &Self::OnMusicToggle>().Caption("UI_MUSIC"),
         Member<&Self::SFX, &Self::OnSFXToggle>().Caption("UI_SOUND_EFFECTS"),
         Member<&Self::Shake, &Self::OnSetShake>().Caption("UI_CAMERA_SHAKE"),
 Member<&Self::FPS, &Self::OnSetMaxFPS>().Caption("UI_SMOOTH_PICTURE"),
Member<&Self::Notch, &Self::OnNotchToggle>().Caption("UI_KEEP_CLEAR_OF_NOTCH"), 
         Operation<&Self::OnBtnLanguageClick>().Button().Caption("UI_LANGUAGE"), Operation<&Self::OnBtnDailyLoginClick>().Button().Caption("UI_DAILY_LOGIN"),
         Operation<&Self::OnBtnLinkClick>().Button().Caption("UI_LINK_AC"), Operation<&Self::OnBtnSwitchClick>().Button().Caption("UI_SWITCH_AC"),
         Operation<&Self::OnBtnChangeServerClick>().Button().Caption("UI_CHANGE_SERVER"), Operation<&Self::OnBtnCommunityClick>().Button().Caption("UI_COMMUNITY"),
         Member<&Self::btnHelp, &Self::OnClickedHelpButton>().Caption("UI_HELP"),
         Member<&Self::btnTerms, &Self::OnBtnTermOfServicesClick>().Caption("UI_TERMS_OF_SERVICE"),
         Member<&Self::btnRedemptionCode>().Caption("UI_REDEMPTION_CODE"), Operation<&Self::OnClickedTriggerRedemptionCode>());

void PopupProfileSettingTab::Shown() {
    Music->ShowOn(SoundSettings::HasMusic());
    SFX->ShowOn(SoundSettings::HasEffects());
    FPS->ShowOn(!FrameRateSettings::IsMinFrameRate());
    Shake->ShowOn(DisplaySettings::IsShakeEnabled());
    Notch->Owner().SetActive(DisplaySettings::MayHaveNotch());
    Notch->ShowOn(DisplaySettings::KeepsClearOfNotch());
    countTriggerRedemptionCode_ = 0;
    btnRedemptionCode->Owner().SetActive(!Device::IsIos());
    btnHelp->Owner().SetActive(!QEVGameConst::linkSupport().empty());
    btnTerms->Owner().SetActive(!QEVGameConst::linkTermOfService().empty());
}

void PopupProfileSettingTab::OnMusicToggle(int isOn) { SoundSettings::SetMusic(isOn); }
void PopupProfileSettingTab::OnSFXToggle(int isOn) { SoundSettings::SetEffects(isOn); }
void PopupProfileSettingTab::OnSetMaxFPS(int isOn) { FrameRateSettings::SettingFrameRate(isOn); }
void PopupProfileSettingTab::OnSetShake(int isOn) { DisplaySettings::SetShakeEnabled(isOn); }
void PopupProfileSettingTab::OnNotchToggle(int isOn) { DisplaySettings::SetKeepsClearOfNotch(isOn); }

void PopupProfileSettingTab::OnBtnDailyLoginClick() { OpenDialog(UIDialogName::PopupDailyLogin); }
void PopupProfileSettingTab::OnBtnLanguageClick() { OpenDialog(UIDialogName::PopupLanguageSetting); }
void PopupProfileSettingTab::OnBtnLinkClick() { OpenDialog<PopupLinkSwitchAccount>({.ShowLinkGroup = true}); }
void PopupProfileSettingTab::OnBtnSwitchClick() {
    OpenDialog<PopupLinkSwitchAccount>({.ShowLinkGroup = false});
}
void PopupProfileSettingTab::OnBtnChangeServerClick() { OpenDialog(UIDialogName::PopupChangeServer); }
void PopupProfileSettingTab::OnBtnCommunityClick() { OpenDialog(UIDialogName::PopupCommunity); }
void PopupProfileSettingTab::OnBtnTermOfServicesClick() {
    Window::OpenWebPage(QEVGameConst::linkTermOfService());
}
void PopupProfileSettingTab::OnClickedHelpButton() { Window::OpenWebPage(QEVGameConst::linkSupport()); }

void PopupProfileSettingTab::OnClickedTriggerRedemptionCode() {
    constexpr int kUntilShown = 7;
    if (Device::IsIos() && ++countTriggerRedemptionCode_ >= kUntilShown)
        btnRedemptionCode->Owner().SetActive(true);
}

}  // namespace talvenor
