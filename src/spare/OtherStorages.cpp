#include "spare/OtherStorages.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <array>
#include <vector>

#include "engine/core/Log.h"
#include "engine/io/Http.h"
#include "engine/io/Settings.h"
#include "foundation/UtcTime.h"

namespace talvenor {

void GCPStorageManager::Test() const {
    UploadFile("/test/", "hello", "\xFF", [](bool isStored) { LogError("Upload file {}", isStored); });
}

namespace {

constexpr char kProtocolVersion[] = "2017-04-17";

/// Returns the message's signature in Base64. The key is in Base64, too.
std::string Signature(const std::string& key, const std::string& message) {
    std::vector<uint8_t> secret(key.size());
    const int size = EVP_DecodeBlock(secret.data(), reinterpret_cast<const uint8_t*>(key.data()),
                                     static_cast<int>(key.size()));
    const int padding = static_cast<int>(key.size() - key.find_last_not_of('=') - 1);
    if (size < padding) return "";
    std::array<uint8_t, 32> hash;
    HMAC(EVP_sha256(), secret.data(), size - padding, reinterpret_cast<const uint8_t*>(message.data()),
         message.size(), hash.data(), nullptr);
    std::array<uint8_t, 45> text;
    EVP_EncodeBlock(text.data(), hash.data(), hash.size());
    return reinterpret_cast<const char*>(text.data());
}

/// Returns a date such as "Thu, 31 Dec 2026 23:59:50 GMT".
std::string HttpDate(DateTime time) {
    constexpr const char* kDays[]{"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    constexpr const char* kMonths[]{"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                    "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    return std::string(kDays[time.DayOfWeek()]) + time.Format(", dd ") + kMonths[time.Month() - 1] +
           time.Format(" yyyy HH:mm:ss ") + "GMT";
}

}  // namespace

AzureStorageManager::AzureStorageManager()
    : account_(Settings::Get("azureStorage.account")), key_(Settings::Get("azureStorage.key")) {
    address = "https://" + account_ + ".blob.core.windows.net";
    if (!IsReady()) LogError("Storage account and access key are required");
}

HttpRequest AzureStorageManager::Signed(HttpRequest request, const std::string& path,
                                        const std::string& contentType) const {
    const bool isUpload = request.method == HttpRequest::Method::Put;
    std::vector<std::string> own{"x-ms-date:" + HttpDate(UtcTime::Now()),
                                 std::string("x-ms-version:") + kProtocolVersion};
    if (isUpload) own.insert(own.begin(), "x-ms-blob-type:BlockBlob");
    // The text to sign has eleven lines for standard headers, of which only length and type are used. Then
    // come our own headers, and the blob's path.
    std::string message = isUpload ? "PUT\n\n\n" : "GET\n\n\n";
    message += (request.body.empty() ? "" : std::to_string(request.body.size())) + "\n\n" + contentType;
    message += "\n\n\n\n\n\n\n";
    for (const std::string& header : own) message += header + "\n";
    message += "/" + account_ + path;
    request.url = address + path;
    request.headers = std::move(own);
    if (isUpload) request.headers.push_back("Content-Type: " + contentType);
    request.headers.push_back("Authorization: SharedKey " + account_ + ":" + Signature(key_, message));
    return request;
}

void AzureStorageManager::UploadFile(const std::string& resourcePath, const std::string& blobName,
                                     std::string data, const std::string& contentType,
                                     std::function<void(const HttpResponse&)> done) const {
    if (!IsReady()) return done ? done({}) : void();
    Http::Send(Signed({.method = HttpRequest::Method::Put, .body = std::move(data)},
                      resourcePath + "/" + blobName, contentType),
               std::move(done));
}

void AzureStorageManager::DownloadFile(
    const std::string& path, std::function<void(const std::optional<std::string>& data)> done) const {
    if (!IsReady()) return done(std::nullopt);
    Http::Send(Signed({}, path, ""), [done = std::move(done)](const HttpResponse& answer) {
        done(answer.IsSuccess() ? std::optional(answer.body) : std::nullopt);
    });
}

}  // namespace talvenor
