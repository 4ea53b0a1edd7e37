#include <gtest/gtest.h>

#include "assets/audio/SoundSettings.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "engine/text/Translate.h"
#include "foundation/PlayerPrefKeys.h"
#include "net/accounts/PlayFabAuthService.h"
#include "platform/Device.h"
#include "platform/DisplaySettings.h"
#include "platform/FrameRateSettings.h"

namespace talvenor {

// An earlier version has written old-preferences.json for a player who had made these choices. If this
// version writes anything else for the same choices, it doesn't find those that players have made.
TEST(OldPreferences, HaveTheSameKeysAndValuesNow) {
    const std::string file = Files::Data("preferences.json"),
                      old = Files::Read("tests/net/old-preferences.json").value();
    EXPECT_TRUE(file.ends_with("/talvenor/preferences.json"))
        << "Players lose all data. Keep the folder's name.";
    Files::Write(file, old);
    Preferences::Reload();
    EXPECT_NE(old.find(Device::UniqueIdentifier()), old.npos)
        << "Players lose all their choices. Keep the name of the file.";
    for (const auto key : {PlayFabAuthService::PREFS_TOKEN_KEY, PlayFabAuthService::PREFS_REPLACED_KEY})
        Preferences::SetText(key, Preferences::GetText(key));
    Preferences::SetInt(PlayerPrefKeys::X2Speed, 1);
    SoundSettings::SetMusic(false);
    SoundSettings::SetEffects(false);
    DisplaySettings::SetShakeEnabled(false);
    DisplaySettings::SetKeepsClearOfNotch(true);
    FrameRateSettings::SettingFrameRate(false);
    Language::Choose("German");
    Preferences::Save();
    EXPECT_EQ(Files::Read(file).value(), old)
        << "Players lose their choices on this device, or even their account. Keep the keys and values.";
    Language::Choose("English");
    Preferences::RemoveAll();
}

}  // namespace talvenor
