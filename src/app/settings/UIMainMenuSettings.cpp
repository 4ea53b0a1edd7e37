#include "app/settings/UIMainMenuSettings.h"

#include "app/account/PlatformSignIn.h"
#include "app/settings/UILanguageSetting.h"
#include "assets/audio/SoundSettings.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "platform/DisplaySettings.h"
#include "platform/SignInService.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIMainMenuSettings, Extends<UIDialog>(), Member<&Self::Music, &Self::OnMusicToggle>().Caption("UI_MUSIC"),
         Member<&Self::SFX, &Self::OnSFXToggle>().Caption("UI_SOUND_EFFECTS"),
         Member<&Self::notchToggle, &Self::OnNotchClick>().Caption("UI_KEEP_CLEAR_OF_NOTCH"),
         Member<&Self::toggleFB, &Self::OnFBToggleChanged>().Caption("Facebook"),
         Member<&Self::toggleGPGS, &Self::OnGPGSToggleChanged>().Caption("Google Play"),
         Member<&Self::btnLanguage, &Self::OnClickLanguageSetting>().Caption("UI_LANGUAGE"),
         Operation<&Self::OnClickCredits>().Button().Caption("UI_CREDITS"));

void UIMainMenuSettings::Shown() {
    Music->ShowOn(SoundSettings::HasMusic());
    SFX->ShowOn(SoundSettings::HasEffects());
    notchToggle->Owner().SetActive(DisplaySettings::MayHaveNotch());
    notchToggle->ShowOn(DisplaySettings::KeepsClearOfNotch());
    btnLanguage->Owner().GetInChildren<Label>()->SetText(
        Translate("UI_LANGUAGE") + " - " +
        std::string(UILanguageSetting::NameOfCode(Language::CurrentCode())));
    for (const auto& [toggle, company] :
         {std::pair(toggleFB, GameAuthType::FACEBOOK), std::pair(toggleGPGS, GameAuthType::GOOGLE_PLAY)}) {
        toggle->Owner().SetActive(useMockupData || PlatformSignIn::IsOffered(company));
        toggle->ShowOn(SignInService::Of(company)->IsSignedIn());
    }
}

void UIMainMenuSettings::OnMusicToggle(int isOn) { SoundSettings::SetMusic(isOn); }
void UIMainMenuSettings::OnSFXToggle(int isOn) { SoundSettings::SetEffects(isOn); }
void UIMainMenuSettings::OnNotchClick(int isOn) { DisplaySettings::SetKeepsClearOfNotch(isOn); }

static void SignInOrOut(Ref<Toggle> toggle, GameAuthType company, bool isOn) {
    if (!isOn) return SignInService::Of(company)->SignOut();
    UIManager::Instance().ShowLoading();
    PlatformSignIn::Connect(company, [toggle, company](bool) {
        UIManager::Instance().HideLoading();
        if (toggle) toggle->ShowOn(SignInService::Of(company)->IsSignedIn());
    });
}
void UIMainMenuSettings::OnFBToggleChanged(int isOn) { SignInOrOut(toggleFB, GameAuthType::FACEBOOK, isOn); }
void UIMainMenuSettings::OnGPGSToggleChanged(int isOn) {
    SignInOrOut(toggleGPGS, GameAuthType::GOOGLE_PLAY, isOn);
}

void UIMainMenuSettings::OnClickLanguageSetting() { OpenDialog(UIDialogName::PopupLanguageSetting); }
void UIMainMenuSettings::OnClickCredits() { OpenDialog(UIDialogName::Credits); }

}  // namespace talvenor
