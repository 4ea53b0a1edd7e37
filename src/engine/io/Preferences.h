#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// Values that this device keeps after the program has ended, such as logins. Each key has one value. If code
/// asks for it as another type, it counts as missing.
class Preferences {
public:
    static int GetInt(std::string_view key, int missing = 0);
    static float GetFloat(std::string_view key, float missing = 0);
    static std::string GetText(std::string_view key, std::string_view missing = {});
    static bool Has(std::string_view key);

    // Changes are saved soon afterwards, or at once by Save.
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string_view value);
    static void Remove(std::string_view key);
    static void RemoveAll();
    /// Saves all changes. If the program crashes meanwhile, the previously saved values remain.
    static void Save();

    /// Drops unsaved changes and reads the saved values again, as after a restart. For tests.
    static void Reload();
};

}  // namespace talvenor
