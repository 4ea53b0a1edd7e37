#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

/// A store of files on the web: below the address that the setting "replays.url" names. Without one nothing
/// is stored and nothing found.
class AWSStorageManager {
public:
    /// The address is put together as it is: the folder brings its own "/".
    static void UploadFile(std::string_view folder, std::string_view fileName, std::string data,
                           std::function<void(bool isStored)> done = {});
    /// None when the file isn't there, or can't be had.
    static void DownloadFile(std::string_view filePath,
                             std::function<void(const std::optional<std::string>& data)> done);
};

}  // namespace talvenor
