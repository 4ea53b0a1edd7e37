#include "app/settings/PopupSetting.h"
#include "app/settings/UILanguageSetting.h"
#include "app/settings/UIMainMenuSettings.h"
#include "assets/audio/SoundSettings.h"
#include "data/Me.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "model/config/GameConfigManager.h"
#include "platform/DisplaySettings.h"
#include "platform/FrameRateSettings.h"
#include "social/profile/PopupProfile.h"
#include "social/profile/PopupProfileSettingTab.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/TransformExtensions.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

struct SettingsDialogsTest : EngineTest {
    SettingsDialogsTest() { Dialogs::Open(); }

    template <class Dialog>
    static Dialog& Open(UIDialogName name, std::any parameter = {}) {
        UIManager::Instance().HideDialog(name);
        Loop::Run(0.5);
        OpenDialog(name, std::move(parameter));
        Loop::Run(0.5);
        return dynamic_cast<Dialog&>(*UIManager::Instance().GetTopDialogShowing());
    }
    /// Returns what has a dialog's switches: the dialog itself, or the settings tab of the profile.
    template <class Dialog>
    static auto& SwitchesOf(Dialog& dialog) {
        if constexpr (std::is_same_v<Dialog, PopupProfile>)
            return *dialog.SettingTab;
        else
            return dialog;
    }
    /// Checks that each switch changes its own setting, and shows it the next time.
    template <class Dialog, class Panel, size_t kCount>
    static void Check(UIDialogName name, Ref<Toggle> Panel::*const (&switches)[kCount],
                      bool (*const (&settings)[kCount])()) {
        for (size_t i = 0; i < 2 * kCount; ++i) {  // each of them there and back
            bool expected[kCount];
            for (size_t j = 0; j < kCount; ++j) expected[j] = settings[j]() != (j == i % kCount);
            (SwitchesOf(Open<Dialog>(name)).*switches[i % kCount])->OnPointerClick({});
            Panel& panel = SwitchesOf(Open<Dialog>(name));
            for (size_t j = 0; j < kCount; ++j) {
                EXPECT_EQ(settings[j](), expected[j]) << i << " " << j;
                EXPECT_EQ((panel.*switches[j])->IsOn(), expected[j]) << i << " " << j;
            }
        }
    }
};

TEST_F(SettingsDialogsTest, EachSwitchHasItsOwnSetting) {
    Check<UIMainMenuSettings>(UIDialogName::PopupMainMenuSettings,
                              {&UIMainMenuSettings::Music, &UIMainMenuSettings::SFX},
                              {&SoundSettings::HasMusic, &SoundSettings::HasEffects});
    Check<PopupSetting>(
        UIDialogName::PopupSetting, {&PopupSetting::Music, &PopupSetting::SFX, &PopupSetting::FPS},
        {&SoundSettings::HasMusic, &SoundSettings::HasEffects, &FrameRateSettings::IsMinFrameRate});
    GameConfigManager::LoadAll();
    SetPlayerMe(std::make_shared<ClientDataPlayer>("me"));
    using Tab = PopupProfileSettingTab;
    Check<PopupProfile>(UIDialogName::PopupProfile, {&Tab::Music, &Tab::SFX, &Tab::Shake, &Tab::FPS},
                        {&SoundSettings::HasMusic, &SoundSettings::HasEffects,
                         &DisplaySettings::IsShakeEnabled,
                         [] { return !FrameRateSettings::IsMinFrameRate(); }});
}

TEST_F(SettingsDialogsTest, TheLanguageInUseIsMarked) {
    const struct {
        UILanguageSetting::Param param;
        const char* marked;
    } cases[] = {{{}, "English "}, {{UILanguageSetting::Type::Clan, "de"}, "Deutsch "}};
    for (const auto& [param, marked] : cases) {
        const auto& dialog = Open<UILanguageSetting>(UIDialogName::PopupLanguageSetting, param);
        std::string all;
        for (int i = 0; i < dialog.Grid->ChildCount(); ++i) {
            const SceneObject& row = *dialog.Grid->Child(i);
            if (TransformExtensions::FindDeepChild(row, "imgCurrent")->IsActive())
                all += std::string(row.GetInChildren<Label>()->GetText()) + " ";
        }
        EXPECT_EQ(all, marked);
    }
    const auto& settings = Open<UIMainMenuSettings>(UIDialogName::PopupMainMenuSettings);
    EXPECT_EQ(settings.btnLanguage->Owner().GetInChildren<Label>()->GetText(),
              Translate("UI_LANGUAGE") + " - English");
}

}  // namespace
}  // namespace talvenor
