#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// Values that differ from one installation to the next: addresses, ids in app stores, keys of connections.
/// They come from content/handmade/settings.json. The settings.json among this device's own files overrides
/// them, and is the place for secrets. Never log settings.
class Settings {
public:
    static std::string Get(std::string_view name, std::string_view missing = {});
    /// Sets a value for this run only.
    static void Set(std::string_view name, std::string_view value);
};

}  // namespace talvenor
