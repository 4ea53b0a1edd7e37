#include "app/settings/PopupSetting.h"

#include "app/AppSignals.h"
#include "assets/audio/SoundSettings.h"
#include "battle/hud/MainGameUI.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "platform/FrameRateSettings.h"

namespace talvenor {

DESCRIBE(PopupSetting, Extends<UIDialog>(), Member<&Self::Music, &Self::OnMusicToggle>().Caption("UI_MUSIC"),
         Member<&Self::SFX, &Self::OnSFXToggle>().Caption("UI_SOUND_EFFECTS"),
         Member<&Self::FPS, &Self::OnSetMaxFPS>().Caption("UI_SAVE_BATTERY"),
         Member<&Self::btnQuit, &Self::OnQuitClick>().Caption("UI_LEAVE_BATTLE"));

void PopupSetting::Init() { FrameRateSettings::GetCacheSetting(); }

void PopupSetting::Shown() {
    Music->ShowOn(SoundSettings::HasMusic());
    SFX->ShowOn(SoundSettings::HasEffects());
    FPS->ShowOn(FrameRateSettings::IsMinFrameRate());
    const Ref<MainGameUI> battle = MainGameUI::instance;
    btnQuit->Owner().SetActive(useMockupData || (battle && battle->btnExit->Owner().IsActive()));
}

void PopupSetting::OnMusicToggle(int isOn) { SoundSettings::SetMusic(isOn); }
void PopupSetting::OnSFXToggle(int isOn) { SoundSettings::SetEffects(isOn); }
void PopupSetting::OnSetMaxFPS(int isOn) { FrameRateSettings::SettingFrameRate(!isOn); }
void PopupSetting::OnQuitClick() {
    CloseDialog();
    Messages::Send(MessageType::OnQuitGame);
}

}  // namespace talvenor
