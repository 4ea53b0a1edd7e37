#include "net/accounts/PFAuthManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/io/Settings.h"
#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PFClientHelper.h"
#include "net/accounts/PlayFabClient.h"
#include "net/accounts/PlayFabErrorHandler.h"
#include "platform/Device.h"
#include "platform/SignInService.h"
#include "ui/UIManager.h"

namespace talvenor {

using namespace playfab;

namespace {

/// How the account service is asked for a login through another company.
constexpr struct Way {
    GameAuthType company;
    const char *login, *credential, *link, *linkCredential;
    bool mayCreate, hasConnection, explainsErrors;
} kWays[] = {
    {GameAuthType::GOOGLE_PLAY, "LoginWithGoogleAccount", "ServerAuthCode", "LinkGoogleAccount",
     "ServerAuthCode", false, false, false},
    {GameAuthType::GAME_CENTER, "LoginWithGameCenter", "PlayerId", "LinkGameCenterAccount", "GameCenterId",
     true, false, true},
    {GameAuthType::FACEBOOK, "LoginWithFacebook", "AccessToken", "LinkFacebookAccount", "AccessToken", false,
     false, false},
    {GameAuthType::OPEN_ID, "LoginWithOpenIdConnect", "IdToken", "LinkOpenIdConnect", "IdToken", false, true,
     true},
};

const Way& WayOf(GameAuthType company) { return *std::ranges::find(kWays, company, &Way::company); }

void Login(const std::string& operation, Json request, PFAuthManager::LoggedIn success,
           PFAuthManager::Failed failed, bool explainsErrors = false) {
    request["TitleId"] = Settings::Get("playFab.titleId");
    if (!request.contains("InfoRequestParameters"))
        request["InfoRequestParameters"] = PFClientHelper::AllInfoParameters();
    PlayFabClient::Ask(operation, request, [=](const Json& data, const PlayFabError& error) {
        if (!error) return success(LoginResult::Read(data));
        if (explainsErrors) PlayFabErrorHandler::HandlePlayFabError(error);
        if (failed) failed(error);
    });
}

void LinkWith(const std::string& operation, const Json& request, PFAuthManager::Done success,
              PFAuthManager::Failed failed) {
    PlayFabClient::Ask(operation, request, [=](const Json&, const PlayFabError& error) {
        if (error && failed) failed(error);
        if (!error && success) success();
    });
}

}  // namespace

void PFAuthManager::LoginWithCustomID(const Text& customId, LoggedIn success, Failed error,
                                      const List<Text>& titleDataKeys) {
    Json wanted = PFClientHelper::AllInfoParameters();
    if (!titleDataKeys.IsNull()) wanted["TitleDataKeys"] = titleDataKeys;
    Login("LoginWithCustomID",
          {{"CustomId", customId}, {"CreateAccount", true}, {"InfoRequestParameters", wanted}},
          std::move(success), std::move(error));
}

void PFAuthManager::LoginWithAndroidDevice(LoggedIn success, Failed error) {
    Login("LoginWithAndroidDeviceID",
          {{"AndroidDevice", Device::Model()},
           {"AndroidDeviceId", Device::UniqueIdentifier()},
           {"OS", Device::OperatingSystem()},
           {"CreateAccount", true}},
          std::move(success), std::move(error));
}

void PFAuthManager::LoginWithIOSDevice(LoggedIn success, Failed error) {
    Login("LoginWithIOSDeviceID",
          {{"DeviceId", Device::UniqueIdentifier()},
           {"DeviceModel", Device::Model()},
           {"OS", Device::OperatingSystem()},
           {"CreateAccount", true}},
          std::move(success), std::move(error));
}

void PFAuthManager::LoginWithEmail(const Text& email, const Text& password, LoggedIn success, Failed error) {
    Login("LoginWithEmailAddress", {{"Email", email}, {"Password", password}}, std::move(success),
          std::move(error));
}

void PFAuthManager::LoginWith(GameAuthType company, const std::string& credential, LoggedIn success,
                              Failed error) {
    const Way& way = WayOf(company);
    Json request{{way.credential, credential}, {"CreateAccount", way.mayCreate}};
    if (way.hasConnection) request["ConnectionId"] = Settings::Get("packageId");
    Login(way.login, std::move(request), std::move(success), std::move(error), way.explainsErrors);
}

void PFAuthManager::Link(GameAuthType company, const std::string& credential, Done success, Failed error,
                         bool isForced) {
    const Way& way = WayOf(company);
    Json request{{way.linkCredential, credential}, {"ForceLink", isForced}};
    if (way.hasConnection) request["ConnectionId"] = Settings::Get("packageId");
    LinkWith(way.link, request, std::move(success), std::move(error));
}

void PFAuthManager::LinkEmailToAcccount(const Text& userName, const Text& email, const Text& password,
                                        Done success, Failed error) {
    LinkWith("AddUsernamePassword", {{"Username", userName}, {"Email", email}, {"Password", password}},
             std::move(success), std::move(error));
}

void PFAuthManager::AddOrUpdateContactMail(const Text& email) {
    if (!email.empty()) LinkWith("AddOrUpdateContactEmail", {{"EmailAddress", email}}, {}, {});
}

void PFAuthManager::SendAccountRecoveryEmail() {
    UIManager::Instance().ShowLoading();
    const Json request{{"Email", Settings::Get("playFab.recoveryEmail")},
                       {"TitleId", Settings::Get("playFab.titleId")}};
    PlayFabClient::Ask("SendAccountRecoveryEmail", request, [](const Json&, const PlayFabError& error) {
        UIManager::Instance().HideLoading();
        error ? LogError("Send mail Failed! {}", error.GenerateErrorReport()) : LogInfo("SENT");
    });
}

}  // namespace talvenor
