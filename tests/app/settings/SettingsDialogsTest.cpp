#include "app/settings/PopupSetting.h"
#include "app/settings/UIMainMenuSettings.h"
#include "assets/audio/SoundSettings.h"
#include "engine/ui/Toggle.h"
#include "platform/FrameRateSettings.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

struct SettingsDialogsTest : EngineTest {
    SettingsDialogsTest() { Dialogs::Open(); }

    template <class Dialog>
    static Dialog& Open(UIDialogName name) {
        UIManager::Instance().HideDialog(name);
        Loop::Run(0.5);
        OpenDialog(name);
        Loop::Run(0.5);
        return dynamic_cast<Dialog&>(*UIManager::Instance().GetTopDialogShowing());
    }
    /// Checks that each switch changes its own setting, and shows it the next time.
    template <class Dialog, size_t kCount>
    static void Check(UIDialogName name, Ref<Toggle> Dialog::*const (&switches)[kCount],
                      bool (*const (&settings)[kCount])()) {
        for (size_t i = 0; i < 2 * kCount; ++i) {  // each of them there and back
            bool expected[kCount];
            for (size_t j = 0; j < kCount; ++j) expected[j] = settings[j]() != (j == i % kCount);
            (Open<Dialog>(name).*switches[i % kCount])->OnPointerClick({});
            Dialog& dialog = Open<Dialog>(name);
            for (size_t j = 0; j < kCount; ++j) {
                EXPECT_EQ(settings[j](), expected[j]) << i << " " << j;
                EXPECT_EQ((dialog.*switches[j])->IsOn(), expected[j]) << i << " " << j;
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
}

}  // namespace
}  // namespace talvenor
