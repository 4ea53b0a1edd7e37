#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// What differs from one installation to the next: addresses, ids in stores, keys of connections. They come
/// from content/settings.json and, member by member before it, from settings.json among this device's own
/// files, which is the place for secrets. None of it ever gets into the log.
class Settings {
public:
    static std::string Get(std::string_view name, std::string_view missing = {});
    /// For this run only: what the command line and tests say.
    static void Set(std::string_view name, std::string_view value);
};

}  // namespace talvenor
