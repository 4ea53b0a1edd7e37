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

    /// Folder and file name are appended to the address as they are, so `folder` needs its own "/".
    void UploadFile(std::string_view folder, std::string_view fileName, std::string data,
                    std::function<void(bool isStored)> done = {}) const;
    /// Gives `done` nullopt if the file isn't there, or can't be had.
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
