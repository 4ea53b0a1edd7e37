#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

/// A store of files on the web, below the address that a setting holds. If the setting is empty, nothing is
/// stored and no file is found.
class WebStorage {
public:
    explicit WebStorage(std::string_view setting);

    /// Stores a file. `folder` and `fileName` are appended to the address as they are, so `folder` needs its
    /// own "/".
    void UploadFile(std::string_view folder, std::string_view fileName, std::string data,
                    std::function<void(bool isStored)> done = {}) const;
    /// Fetches a file. `done` gets nullopt if the file doesn't exist or can't be downloaded.
    void DownloadFile(std::string_view filePath,
                      std::function<void(const std::optional<std::string>& data)> done) const;

private:
    std::string bucket_;
};

/// The web storage for replays of battles.
struct AWSStorageManager : WebStorage {
    AWSStorageManager() : WebStorage("replays.url") {}
};

}  // namespace talvenor
