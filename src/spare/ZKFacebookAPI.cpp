#include "spare/ZKFacebookAPI.h"

#include <nlohmann/json.hpp>
#include <span>

#include "engine/Window.h"
#include "engine/core/Log.h"
#include "engine/draw/Picture.h"
#include "engine/io/Http.h"
#include "engine/io/Settings.h"
#include "foundation/QEVGameConst.h"
#include "platform/SignInService.h"

namespace talvenor {

static SignInService& Service() { return *SignInService::Of(GameAuthType::FACEBOOK); }

void ZKFacebookAPI::Login(const Done& done) {
    if (!Service().IsAvailable()) return LogInfo("FB not Initialized"), done(false);
    if (IsLogged() && !accessToken_.empty()) return done(true);
    Service().SignIn([done](const std::string& token) {
        accessToken_ = token;
        token.empty() ? LogWarning("Cancelled - Check log for details") : LogInfo("Login FB Success");
        done(!token.empty());
    });
}

void ZKFacebookAPI::Logout() {
    accessToken_.clear();
    if (Service().IsAvailable()) Service().SignOut();
}
bool ZKFacebookAPI::IsLogged() { return Service().IsAvailable() && Service().IsSignedIn(); }
void ZKFacebookAPI::OpenFacebookPage() { Window::OpenWebPage(QEVGameConst::linkFacebook()); }

std::string ZKFacebookAPI::GetPictureQuery(std::string_view facebookID, std::optional<int> width,
                                           std::optional<int> height, std::optional<std::string_view> type,
                                           bool onlyURL) {
    std::string query;
    if (width) query += "&width=" + std::to_string(*width);
    if (height) query += "&height=" + std::to_string(*height);
    if (type) query += "&type=" + std::string(*type);
    if (onlyURL) query += "&redirect=false";
    return "/" + std::string(facebookID) + "/picture" + (query.empty() ? "" : "?g" + query);
}

std::optional<std::string> ZKFacebookAPI::DeserializePictureURL(const nlohmann::json& user) {
    const auto picture = user.find("picture");
    if (picture == user.end()) return std::nullopt;
    return picture->at("data").at("url").get<std::string>();
}

void ZKFacebookAPI::LoadImgFromURL(const std::string& url,
                                   std::function<void(const std::shared_ptr<const Picture>&)> done) {
    Http::Get(url, [=](const HttpResponse& answer) {
        const PictureRef picture =
            answer.IsSuccess() ? Pictures::Decode(url, std::as_bytes(std::span(answer.body))) : nullptr;
        picture ? done(picture) : LogError("Load Image Error");
    });
}

void ZKFacebookAPI::SubscribeApp(const Done& done) {
    if (!Service().IsAvailable()) return done(false);
    const auto subscribe = [done](bool) {
        const std::string page = Settings::Get("facebook.graph") + "/" + Settings::Get("facebook.pageId");
        Http::Send({.url = page + "/subscribed_apps", .headers = {"Authorization: Bearer " + accessToken_}},
                   [done](const HttpResponse& answer) {
                       if (!answer.IsSuccess()) LogError("SubscribeApp: {}", answer.error);
                       done(answer.IsSuccess() && !answer.body.empty());
                   });
    };
    IsLogged() ? subscribe(true) : Login(subscribe);
}

}  // namespace talvenor
