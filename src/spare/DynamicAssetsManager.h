#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace talvenor {

class Picture;

/// Pictures that live data names by their addresses, such as those of offers. One download serves all who ask
/// meanwhile; one that fails answers null and is tried again with the next question.
struct DynamicAssetsManager {
    using Loaded = std::function<void(const std::shared_ptr<const Picture>&)>;

    /// Answers at once when the picture is here.
    static void GetTextureUrl(const std::string& url, Loaded callback);
    /// In the player's language where there is such a picture: "offer.png" is "offer_DE.png" for "de".
    static void LoadTextureByImageUrl(std::string url, Loaded callback, std::string_view countryCode);
    static void Clear();
};

}  // namespace talvenor
