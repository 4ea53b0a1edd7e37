#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

/// A store of files on the web: below the address that a setting names. Without one nothing is stored and
/// nothing found.
class WebStorage {
public:
    explicit WebStorage(std::string_view setting);

    /// The address is put together as it is: the folder brings its own "/".
    void UploadFile(std::string_view folder, std::string_view fileName, std::string data,
                    std::function<void(bool isStored)> done = {}) const;
    /// None when the file isn't there, or can't be had.
    void DownloadFile(std::string_view filePath,
                      std::function<void(const std::optional<std::string>& data)> done) const;

private:
    std::string bucket_;
};

/// Where the replays of battles are kept.
struct AWSStorageManager : WebStorage {
    AWSStorageManager() : WebStorage("replays.url") {}
};

}  // namespace talvenor
