/*
 * Logs a player in to the account service and then prepares the connection to the game server. The
 * login methods show a status and start a request whose success ends in DoConnectPlayFabSuccess.
 * That stores the player's id and ticket in the ZKNetClient, checks whether the game may be played
 * and starts FinishLogin. FinishLogin waits for the server's time, and for a second sign-in where
 * there is one, before it connects. A failure leads to a message, back to the input of the custom
 * ID or to a new start of the login.
 */
#include "spare/GameAuthenUI.h"

#include "data/PFLogEvent.h"
#include "engine/Loop.h"
#include "engine/Window.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "foundation/Guid.h"
#include "foundation/Version.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/GlobalTimer.h"
#include "net/accounts/PFAuthManager.h"
#include "net/accounts/PlayFabClient.h"
#include "platform/Device.h"
#include "platform/GameAnalytic.h"
#include "platform/SignInService.h"
#include "spare/realtime/ZKNetClient.h"
#include "ui/UIManager.h"

namespace talvenor {

/// What the account service publishes about the game: {"maintain": 0, "clientVersion": "0.1.0"}.
struct PFGameStatus {
    // Only 1 means maintenance to GetGameStatus. With any other number the version decides.
    int maintain = 0;
    // Has to equal the game's own version after trimming. It isn't a minimum, so a newer game is
    // refused as well.
    Text clientVersion;
};
DESCRIBE(PFGameStatus, MEMBERS(maintain, clientVersion));

DESCRIBE(GameAuthenUI, MEMBERS(txtStatus, loginWithCustomIdObj),
         Member<&Self::inputCustomId>().In("loginWithCustomIdObj"),
         Operation<&Self::CheckAuthOnLaunch>().Button(), Operation<&Self::ShowCustomLoginObj>().Button(),
         Operation<&Self::LoginWithCustomID>().Button().In("loginWithCustomIdObj"),
         Operation<&Self::LoginWithAndroidDevice>().Button(),
         Operation<&Self::LoginWithGameCenter>().Button());

// The id that CheckAuthOnLaunch makes and the one that a tester types have separate keys, so a
// tester's login doesn't replace the player's own account.
static constexpr std::string_view kOwnId = "CustomUID", kTesterId = "CustomID";

void GameAuthenUI::OnFirstFrame() {
    if (const Ref<ZKNetClient> client = ZKNetClient::Instance())
        client->OnDisconnectedAPI.Add(Ref(this), [this](const DisconnectInfo&) { StopRoutines(); });
}

void GameAuthenUI::ReloadSceneLogin() { ReturnToLogin(); }

void GameAuthenUI::ShowStatus(std::string_view term) const {
    // The label is optional. An empty term clears the text without a translation, which
    // OnTesterRefused uses to remove the progress message.
    if (!txtStatus) return;
    txtStatus->Owner().SetActive(true);
    txtStatus->SetText(term.empty() ? "" : Translate(term));
}

// The login starts over only when the message is answered, so the player has time to read it.
static void ShowNetworkError() {
    UIManager::Instance().ShowMessage(Translate("UI_NETWORK_NOT_AVAILABLE"), "",
                                      [](MessageBox::DialogResult) { GameAuthenUI::ReloadSceneLogin(); });
}

void GameAuthenUI::CheckAuthOnLaunch() {
    ShowStatus("UI_AUTHENTICATE");
    Text id = Preferences::GetText(kOwnId);
    // Without a stored id the player gets a new one. If that first login fails, the id is lost,
    // and the next attempt makes another.
    if (id.empty()) id = NewGuid();
    PFAuthManager::LoginWithCustomID(
        id,
        [self = Ref(this), id](const Result& result) {
            Preferences::SetText(kOwnId, id);  // only kept once a login with it has worked
            Preferences::Save();
            self->DoConnectPlayFabSuccess(result);
        },
        [](const PlayFabError&) { ShowNetworkError(); });
}

void GameAuthenUI::ShowCustomLoginObj() {
    loginWithCustomIdObj->SetActive(true);
    // Offers the last typed id that logged in successfully, so a tester needn't type it again.
    inputCustomId->SetText(Preferences::GetText(kTesterId));
}

void GameAuthenUI::LoginWithCustomID() {
    const Text id = inputCustomId->GetText();
    // Checked before the input is hidden, so with an empty id the tester can go on typing.
    if (id.empty()) return LogError("Please Input CustomID!");
    loginWithCustomIdObj->SetActive(false);
    ShowStatus("UI_AUTHENTICATE");
    PFAuthManager::LoginWithCustomID(
        id,
        [self = Ref(this), id](const Result& result) {
            Preferences::SetText(kTesterId, id);
            Preferences::Save();
            self->DoConnectPlayFabSuccess(result);
        },
        [self = Ref(this)](const PlayFabError& error) { self->OnTesterRefused(error); });
}

// Treats two errors as network trouble, which starts the login over after a message. After any
// other error, the status is cleared and the input comes back, so that the tester can try another
// id.
void GameAuthenUI::OnTesterRefused(const PlayFabError& error) const {
    constexpr int kUnknownError = 1039;
    if (error.Error == PlayFabError::ServiceUnavailable || error.Error == kUnknownError)
        return ShowNetworkError();
    // A ban is also logged, but then goes the same way as other refusals.
    if (error.Error == PlayFabError::AccountBanned) LogError("{}", error.ErrorMessage);
    ShowStatus("");
    loginWithCustomIdObj->SetActive(true);
}

void GameAuthenUI::LoginWithAndroidDevice() {
    ShowStatus("UI_AUTHENTICATE");
    PFAuthManager::LoginWithAndroidDevice(
        [self = Ref(this)](const Result& result) { self->DoConnectPlayFabSuccess(result); },
        [](const PlayFabError&) {
            LogError("LoginWithAndroidDevice Failed");
            ReloadSceneLogin();
        });
}

// Takes two steps: the sign-in service gives the player's id, and the account service then logs in
// with it. If either step fails, the login starts over.
void GameAuthenUI::LoginWithGameCenter() {
    ShowStatus("UI_AUTHENTICATE");
    SignInService::Of(GameAuthType::GAME_CENTER)->SignIn([self = Ref(this)](const std::string& player) {
        // An empty id means that the sign-in gave no player, so there is nothing to send to the
        // account service.
        if (player.empty()) return ReloadSceneLogin();
        PFAuthManager::LoginWith(
            GameAuthType::GAME_CENTER, player,
            [self](const Result& result) { self->DoConnectPlayFabSuccess(result); },
            [](const PlayFabError&) { ReloadSceneLogin(); });
    });
}

// Runs after each successful login, whichever method started it. The client gets its id and ticket
// first, because FinishLogin may connect with that client later.
void GameAuthenUI::DoConnectPlayFabSuccess(const Result& result) {
    const Ref<ZKNetClient> client = ZKNetClient::Instance();
    PlayFabClient::LogIn(*result);
    isNewlyAccount = result->NewlyCreated;
    client->PlayFabId = result->PlayFabId;
    client->SessionTicket = result->SessionTicket;
    ShowStatus("UI_CHECK_PLAYER_DATA");
    const auto& info = result->InfoResultPayload;
    // The status only matters in the REAL environment and if the login brought the extra data.
    // When it refuses, GetGameStatus has already told the player, so this returns before anything
    // is marked as loaded or FinishLogin starts.
    if (info && client->serverEnv == ZKNetClient::ServerEnvironment::REAL &&
        GetGameStatus(info->TitleData) != GameStatus::NORMAL)
        return;
    // Turns true once the checks have passed. It doesn't wait for FinishLogin to connect.
    loadedPlayerData = true;
    // The client runs this routine, not this component. FinishLogin is static and holds its own
    // copy of the result pointer, so it uses nothing of this object.
    client->Run(FinishLogin(result));
    // Returning players stop here, so the registration events are sent only for an account that
    // this login created.
    if (!isNewlyAccount) return;
    PFLogEvent::TutorialComplete("0", "account_authorization", "");
    GameAnalytic::CompleteRegistation(Device::IsAndroid() ? "ANDROID_DEVICE" : "IOS_DEVICE");
}

GameStatus GameAuthenUI::GetGameStatus(const Map<Text, Text>& titleData) {
    const Text* entry = titleData.Find(Settings::Get("realtime.titleData"));
    // Without an entry the status is made up from the game's own version and no maintenance, which
    // gives NORMAL below.
    auto status = entry ? FromJson<PFGameStatus>(*entry) : PFGameStatus{.clientVersion = kVersion};
    // An entry that can't be read is logged and counts as NORMAL, so a mistake in the published
    // text doesn't lock players out.
    if (!status) return LogError("The game's status: {}", status.Error()), GameStatus::NORMAL;
    // Comes before the version check, so during maintenance a player with an old version is told
    // about the maintenance and isn't sent to the store.
    if (status->maintain == 1) {
        Refuse("UI_SERVER_MAINTENANCE", "UI_EMERGENCY_MAINTANCE", [] { Loop::Quit(); });
        return GameStatus::MAINTAIN;
    }
    // Compares text, not order. If the game is 0.1.0, then "0.1.0 " passes, but both "0.0.9" and
    // "0.1.1" are refused.
    if (Trim(status->clientVersion) == kVersion) return GameStatus::NORMAL;
    Refuse("UI_UPDATE_VERSION", "", [] {
        Window::OpenWebPage(Settings::Get("linkStore"));
        Loop::Quit();
    });
    return GameStatus::VERSION_MISMATCH;
}

void GameAuthenUI::Refuse(std::string_view message, std::string_view caption,
                          std::function<void()> answered) {
    StopRoutines();
    Owner().SetActive(false);
    // The callback takes a copy of `answered`, because it runs when the player answers, after
    // Refuse has returned.
    UIManager::Instance().ShowMessage(Translate(message), caption.empty() ? "" : Translate(caption),
                                      [=](MessageBox::DialogResult) { answered(); });
}

Routine GameAuthenUI::FinishLogin(Result result) {
    constexpr double kLongest = 10;  // seconds, because the sign-in service may never answer
    // Shared with the callback below, which may come after the time limit, when this routine has
    // already ended. A plain local variable would be gone by then.
    const auto isSigningIn = std::make_shared<bool>(false);
    // Only an account with a Google id signs in here. The routine waits for the answer but ignores
    // the player in it.
    if (result->InfoResultPayload && result->InfoResultPayload->AccountInfo &&
        !result->InfoResultPayload->AccountInfo->GoogleId.empty()) {
        *isSigningIn = true;
        SignInService::Of(GameAuthType::GOOGLE_PLAY)->SignIn([=](const std::string&) {
            *isSigningIn = false;
        });
    }
    GlobalTimer::GetServerTime([](bool hasAnswered) {
        if (!hasAnswered) ReloadSceneLogin();
    });
    const double end = Clock::UnscaledTime() + kLongest;
    // The time limit covers only the sign-in. If the server's time arrives after 2 seconds and the
    // sign-in stays silent, the login goes on after 10. Without the server's time it doesn't go on
    // at all, and a failed request for it starts the login over.
    const std::function<bool()> isDone = [=] {
        return GlobalTimer::gotServerTime && (!*isSigningIn || Clock::IsDue(end, Clock::UnscaledTime()));
    };
    co_await Until(isDone);
    GameAnalytic::SetUserId(result->PlayFabId);
    GameAnalytic::SetUserProperty("playfab_id", result->PlayFabId);
    const Ref<ZKNetClient> client = ZKNetClient::Instance();
    client->OnConnectToPlayfabSuccess();
    // The host is read after OnConnectToPlayfabSuccess has run. If it's empty, no connection is
    // made here.
    if (!client->host.empty()) client->ConnectServerAPI(true);
}

}  // namespace talvenor
