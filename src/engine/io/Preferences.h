#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// What this device remembers from one start to the next, logins among it. One key holds one value; asked for
/// as another type it counts as missing.
class Preferences {
public:
    static int GetInt(std::string_view key, int missing = 0);
    static float GetFloat(std::string_view key, float missing = 0);
    static std::string GetText(std::string_view key, std::string_view missing = {});
    static bool Has(std::string_view key);

    // Changes are on the disk with the next frame, or at once after Save.
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string_view value);
    static void Remove(std::string_view key);
    static void RemoveAll();
    /// A crash in the middle leaves what was saved before.
    static void Save();

    /// Forgets what was not saved and reads the rest anew: a new start, for tests.
    static void Reload();
};

}  // namespace talvenor
