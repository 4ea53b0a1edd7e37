#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/AWSStorageManager.h"

namespace talvenor {

struct HttpRequest;
struct HttpResponse;

// Stores that could keep the replays in place of AWSStorageManager.

/// Google's store, below the address of the setting "gcpStorage.bucket".
struct GCPStorageManager : WebStorage {
    GCPStorageManager() : WebStorage("gcpStorage.bucket") {}
    /// Stores a byte and logs whether that has worked.
    void Test() const;
};

/// Microsoft's store, with the settings "azureStorage.account" and "azureStorage.key".
class AzureStorageManager {
public:
    AzureStorageManager();

    std::string address;  // of the account

    /// Stores a blob. `resourcePath` is the path of its container, such as "/replay".
    void UploadFile(const std::string& resourcePath, const std::string& blobName, std::string data,
                    const std::string& contentType, std::function<void(const HttpResponse&)> done = {}) const;
    /// Downloads a blob. Passes nothing to `done` if it isn't there or can't be fetched.
    void DownloadFile(const std::string& path,
                      std::function<void(const std::optional<std::string>& data)> done) const;

private:
    bool IsReady() const { return !account_.empty() && !key_.empty(); }
    /// Adds the address, and the signed headers that the service asks for.
    HttpRequest Signed(HttpRequest request, const std::string& path, const std::string& contentType) const;

    std::string account_, key_;
};

}  // namespace talvenor
