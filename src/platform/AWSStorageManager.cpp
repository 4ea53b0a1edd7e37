#include "platform/AWSStorageManager.h"

#include "engine/io/Http.h"
#include "engine/io/Settings.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

static std::string Address(std::string_view path) {
    const std::string bucket = Settings::Get("replays.url");
    return bucket.empty() ? bucket : bucket + std::string(path);
}

void AWSStorageManager::UploadFile(std::string_view folder, std::string_view fileName, std::string data,
                                   std::function<void(bool isStored)> done) {
    const std::string url = Address(std::string(folder) + std::string(fileName));
    if (url.empty()) return done ? done(false) : void();
    std::vector<std::string> headers = PlayFabClient::HeadersFor(url);
    headers.push_back("Content-Type:");  // the usual one, of a form, would hold only small ones
    Http::Send({.url = url,
                .method = HttpRequest::Method::Put,
                .body = std::move(data),
                .headers = std::move(headers)},
               [done = std::move(done)](const HttpResponse& answer) {
                   if (done) done(answer.IsSuccess());
               });
}

void AWSStorageManager::DownloadFile(std::string_view filePath,
                                     std::function<void(const std::optional<std::string>& data)> done) {
    const std::string url = Address(filePath);
    if (url.empty()) return done(std::nullopt);
    Http::Get(url, [done = std::move(done)](const HttpResponse& answer) {
        done(answer.IsSuccess() ? std::optional(answer.body) : std::nullopt);
    });
}

}  // namespace talvenor
