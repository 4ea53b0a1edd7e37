#include "app/settings/UIMainMenuSettings.h"

#include "app/settings/DisplaySettings.h"
#include "app/settings/UILanguageSetting.h"
#include "assets/audio/SoundSettings.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIMainMenuSettings, Extends<UIDialog>(), Member<&Self::Music, &Self::OnMusicToggle>().Caption("UI_MUSIC"),
         Member<&Self::SFX, &Self::OnSFXToggle>().Caption("UI_SOUND_EFFECTS"),
         Member<&Self::notchToggle, &Self::OnNotchClick>().Caption("UI_KEEP_CLEAR_OF_NOTCH"),
         Operation<&Self::OnClickLanguageSetting>().Button().Caption("UI_LANGUAGE"),
         Operation<&Self::OnClickCredits>().Button().Caption("UI_CREDITS"));

void UIMainMenuSettings::Shown() {
    Music->ShowOn(SoundSettings::HasMusic());
    SFX->ShowOn(SoundSettings::HasEffects());
    notchToggle->Owner().SetActive(DisplaySettings::MayHaveNotch());
    notchToggle->ShowOn(DisplaySettings::KeepsClearOfNotch());
}

void UIMainMenuSettings::OnMusicToggle(int isOn) { SoundSettings::SetMusic(isOn); }
void UIMainMenuSettings::OnSFXToggle(int isOn) { SoundSettings::SetEffects(isOn); }
void UIMainMenuSettings::OnNotchClick(int isOn) { DisplaySettings::KeepClearOfNotch(isOn, this); }

void UIMainMenuSettings::OnClickLanguageSetting() {
    UIManager::Instance().ShowDialog(UIDialogName::PopupLanguageSetting, UILanguageSetting::Param{});
}
void UIMainMenuSettings::OnClickCredits() { UIManager::Instance().ShowDialog(UIDialogName::Credits); }

}  // namespace talvenor
