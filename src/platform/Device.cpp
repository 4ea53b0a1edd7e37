#include "platform/Device.h"

#include <SDL_platform.h>
#include <sys/utsname.h>

#include "engine/io/Preferences.h"
#include "foundation/Guid.h"

namespace talvenor {

/// Makes and saves an id, because a computer has none that only this game can see.
std::string Device::UniqueIdentifier() {
    constexpr std::string_view kKey = "deviceUniqueIdentifier";
    std::string id = Preferences::GetText(kKey);
    if (!id.empty()) return id;
    Preferences::SetText(kKey, id = NewGuid());
    Preferences::Save();
    return id;
}

std::string Device::Model() {
    utsname system{};
    uname(&system);
    return system.machine;
}

std::string Device::OperatingSystem() {
    utsname system{};
    uname(&system);
    return std::string(system.sysname) + " " + system.release;
}

bool Device::IsAndroid() { return std::string_view(SDL_GetPlatform()) == "Android"; }
bool Device::IsIos() { return std::string_view(SDL_GetPlatform()) == "iOS"; }

}  // namespace talvenor
