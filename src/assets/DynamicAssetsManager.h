#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace talvenor {

class Picture;

/// Downloads pictures from web addresses in live data, such as those of offers. Requests for the same picture
/// share one download. If it fails, they get null, and so do all requests within the next minutes.
struct DynamicAssetsManager {
    using Loaded = std::function<void(const std::shared_ptr<const Picture>&)>;

    static constexpr float kSecondsUntilNextTry = 180;

    /// Gets a picture from a web address. Calls back at once if the picture is there already.
    static void GetTextureUrl(const std::string& url, Loaded callback);
    /// Loads the version of a picture for a language: "offer_DE.png" instead of "offer.png" for "de".
    /// Languages without an ending, such as English, get the picture itself.
    static void LoadTextureByImageUrl(std::string url, Loaded callback, std::string_view countryCode);
    static void Clear();
};

}  // namespace talvenor
