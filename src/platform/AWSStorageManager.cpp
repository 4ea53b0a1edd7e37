#include "platform/AWSStorageManager.h"

#include "engine/io/Http.h"
#include "engine/io/Settings.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

WebStorage::WebStorage(std::string_view setting) : bucket_(Settings::Get(setting)) {}

void WebStorage::UploadFile(std::string_view folder, std::string_view fileName, std::string data,
                            std::function<void(bool isStored)> done) const {
    if (bucket_.empty()) return done ? done(false) : void();
    const std::string url = bucket_ + std::string(folder) + std::string(fileName);
    std::vector<std::string> headers = PlayFabClient::HeadersFor(url);
    headers.push_back("Content-Type:");  // drops the default type: servers limit the size of forms
    Http::Send({.url = url,
                .method = HttpRequest::Method::Put,
                .body = std::move(data),
                .headers = std::move(headers)},
               [done = std::move(done)](const HttpResponse& answer) {
                   if (done) done(answer.IsSuccess());
               });
}

void WebStorage::DownloadFile(std::string_view filePath,
                              std::function<void(const std::optional<std::string>& data)> done) const {
    if (bucket_.empty()) return done(std::nullopt);
    Http::Get(bucket_ + std::string(filePath), [done = std::move(done)](const HttpResponse& answer) {
        done(answer.IsSuccess() ? std::optional(answer.body) : std::nullopt);
    });
}

}  // namespace talvenor
