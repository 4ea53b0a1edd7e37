#include "social/PopupProfileSettingTab.h"

#include <any>

#include "assets/audio/MixerLevel.h"
#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/io/Preferences.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "foundation/QEVGameConst.h"
#include "rules/GameUtils.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupProfileSettingTab, Member<&Self::Music, &Self::OnMusicToggle>().Caption("UI_MUSIC"),
         Member<&Self::SFX, &Self::OnSFXToggle>().Caption("UI_SOUND_EFFECTS"),
         Member<&Self::Shake, &Self::OnSetShake>().Caption("UI_CAMERA_SHAKE"), 
         Operation<&Self::OnBtnLanguageClick>().Button().Caption("UI_LANGUAGE"), Operation<&Self::OnBtnDailyLoginClick>().Button().Caption("UI_DAILY_LOGIN"),
         Operation<&Self::OnBtnLinkClick>().Button().Caption("UI_LINK_AC"), Operation<&Self::OnBtnSwitchClick>().Button().Caption("UI_SWITCH_AC"),
         Operation<&Self::OnBtnChangeServerClick>().Button().Caption("UI_CHANGE_SERVER"), Operation<&Self::OnBtnCommunityClick>().Button().Caption("UI_COMMUNITY"),
         Operation<&Self::OnClickedHelpButton>().Button().Caption("UI_HELP"), Operation<&Self::OnBtnTermOfServicesClick>().Button().Caption("UI_TERMS_OF_SERVICE"),
         Member<&Self::btnRedemptionCode>().Caption("UI_REDEMPTION_CODE"), Operation<&Self::OnClickedTriggerRedemptionCode>());

static constexpr const char kMusic[] = "use_music", kEffects[] = "use_sfx", kShake[] = "shake_option";

static void Keep(const char* preference, bool isOn) {
    Preferences::SetInt(preference, isOn);
    Preferences::Save();
}
static void Open(UIDialogName dialog, std::any parameter = {}) {
    UIManager::Instance().ShowDialog(dialog, std::move(parameter));
}

void PopupProfileSettingTab::Shown() {
    Music->ShowOn(Preferences::GetInt(kMusic, 1) == 1);
    SFX->ShowOn(Preferences::GetInt(kEffects, 1) == 1);
    Shake->ShowOn(Preferences::GetInt(kShake, 1) == 1);
    countTriggerRedemptionCode_ = 0;
    btnRedemptionCode->Owner().SetActive(!GameUtils::IsIos());
}

void PopupProfileSettingTab::OnMusicToggle(int isOn) {
    Keep(kMusic, isOn);
    MixerLevel().ToggleMusic(isOn);
}
void PopupProfileSettingTab::OnSFXToggle(int isOn) {
    Keep(kEffects, isOn);
    MixerLevel().ToggleSFX(isOn);
}
void PopupProfileSettingTab::OnSetShake(int isOn) { Keep(kShake, isOn); }

void PopupProfileSettingTab::OnBtnDailyLoginClick() { Open(UIDialogName::PopupDailyLogin); }
void PopupProfileSettingTab::OnBtnLanguageClick() { Open(UIDialogName::PopupLanguageSetting); }
void PopupProfileSettingTab::OnBtnLinkClick() { Open(UIDialogName::PopupLinkSwitchAccount, true); }
void PopupProfileSettingTab::OnBtnSwitchClick() { Open(UIDialogName::PopupLinkSwitchAccount, false); }
void PopupProfileSettingTab::OnBtnChangeServerClick() { Open(UIDialogName::PopupChangeServer); }
void PopupProfileSettingTab::OnBtnCommunityClick() { Open(UIDialogName::PopupCommunity); }
void PopupProfileSettingTab::OnBtnTermOfServicesClick() {
    Window::ShowPage(QEVGameConst::linkTermOfService());
}
void PopupProfileSettingTab::OnClickedHelpButton() { Window::ShowPage(QEVGameConst::linkSupport()); }

void PopupProfileSettingTab::OnClickedTriggerRedemptionCode() {
    constexpr int kUntilShown = 7;
    if (GameUtils::IsIos() && ++countTriggerRedemptionCode_ >= kUntilShown)
        btnRedemptionCode->Owner().SetActive(true);
}

}  // namespace talvenor
