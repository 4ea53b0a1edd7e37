#include "platform/Device.h"

#include <sys/utsname.h>

#include "engine/io/Preferences.h"
#include "foundation/Guid.h"

namespace talvenor {

/// A computer has none that only this game may see, so it gets one.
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

}  // namespace talvenor
