#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// What differs from one installation to the next: addresses, ids in stores, keys of connections. They come
/// from content/settings.json. Members of settings.json among this device's own files, which is the place for
/// secrets, take precedence. None of it ever gets into the log.
class Settings {
public:
    static std::string Get(std::string_view name, std::string_view missing = {});
    /// Sets a value for this run only, for the command line and tests.
    static void Set(std::string_view name, std::string_view value);
};

}  // namespace talvenor
