#pragma once

#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

class Picture;

/// The player's account at Facebook, the game's page there, and what can be asked about people. Linking the
/// account and logging in with it go through PlatformSignIn.
struct ZKFacebookAPI {
    using Done = std::function<void(bool)>;

    /// Asks the player to sign in, if necessary.
    static void Login(const Done& done);
    static void Logout();
    static bool IsLogged();
    static void OpenFacebookPage();

    /// Returns the path of a user's picture below the address of the service.
    static std::string GetPictureQuery(std::string_view facebookID, std::optional<int> width = {},
                                       std::optional<int> height = {},
                                       std::optional<std::string_view> type = {}, bool onlyURL = false);
    /// Reads the address of a user's picture from the user's data. Returns nothing if there is no picture.
    static std::optional<std::string> DeserializePictureURL(const nlohmann::json& user);
    /// Loads a picture. Never calls back if the picture can't be had.
    static void LoadImgFromURL(const std::string& url,
                               std::function<void(const std::shared_ptr<const Picture>&)> done);
    /// Asks for the apps that are subscribed to the game's page. `done` gets true if there is an answer.
    static void SubscribeApp(const Done& done);

private:
    static inline std::string accessToken_;
};

}  // namespace talvenor
