#include "assets/DynamicAssetsManager.h"

#include <map>
#include <span>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/draw/Picture.h"
#include "engine/io/Http.h"
#include "engine/time/After.h"

namespace talvenor {

static std::map<std::string, PictureRef> pictures;  // null after a failure
static std::map<std::string, std::vector<DynamicAssetsManager::Loaded>> waiting;

void DynamicAssetsManager::GetTextureUrl(const std::string& url, Loaded callback) {
    if (const auto known = pictures.find(url); known != pictures.end()) return callback(known->second);
    std::vector<Loaded>& asking = waiting[url];
    asking.push_back(std::move(callback));
    if (asking.size() > 1) return;
    Http::Get(url, [url](const HttpResponse& response) {
        PictureRef picture;
        if (response.IsSuccess()) picture = Pictures::Decode(url, std::as_bytes(std::span(response.body)));
        pictures[url] = picture;
        if (!picture) {
            LogError("Load {} Failed. Reason {}", url, response.IsSuccess() ? "no picture" : response.error);
            AfterUnscaled(kSecondsUntilNextTry, [url] {
                std::erase_if(pictures, [&](const auto& one) { return one.first == url && !one.second; });
            });
        }
        // One of these callbacks may ask for a picture again.
        for (const Loaded& answer : std::exchange(waiting[url], {}))
            Guarded("a picture from the web", [&] { answer(picture); });
    });
}

/// Returns the ending that the name of a picture with text has in a language.
static std::string_view GetImageLocalizeLangCodeSurfix(std::string_view languageCode) {
    static constexpr std::pair<std::string_view, std::string_view> kEndings[] = {
        {"zh-CN", "_ZH-HANS"}, {"zh-TW", "_ZH-HANT"}, {"id", "_ID"},    {"vi", "_VN"},
        {"es", "_ES"},         {"es-MX", "_ES"},      {"th", "_TH"},    {"ko", "_KO"},
        {"it", "_IT"},         {"ru", "_RU"},         {"fr", "_FR"},    {"de", "_DE"},
        {"ar", "_AR"},         {"pt-BR", "_PT"},      {"pt-PT", "_PT"}, {"ja", "_JA"}};
    for (const auto& [code, ending] : kEndings)
        if (code == languageCode) return ending;
    return "";
}

void DynamicAssetsManager::LoadTextureByImageUrl(std::string url, Loaded callback,
                                                 std::string_view countryCode) {
    constexpr std::string_view kEnding = ".png";
    if (!countryCode.empty() && url.ends_with(kEnding))
        url.insert(url.size() - kEnding.size(), GetImageLocalizeLangCodeSurfix(countryCode));
    GetTextureUrl(url, std::move(callback));
}

void DynamicAssetsManager::Clear() { pictures.clear(); }

}  // namespace talvenor
