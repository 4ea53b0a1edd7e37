#include "net/accounts/PlayFabAuthService.h"

#include "data/PFLogEvent.h"
#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/Equal.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "engine/io/Settings.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/Guid.h"
#include "model/data/PFTitleDataKey.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/PFClientHelper.h"
#include "net/accounts/PlayFabClient.h"
#include "platform/Device.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"

namespace talvenor {

namespace {

/// Returns the custom id for a new master account. A device's id finds the account again after a
/// reinstallation.
Text GetCurrentCustomId() {
    return Settings::Get("playFab.customIdType") == "CACHE_OR_DEVICE_ID" ? Device::UniqueIdentifier()
                                                                         : NewGuid();
}

bool IsDeviceBlocked(const LoginResult& result) {
    const Text list = result.InfoResultPayload->UserReadOnlyData.Get("Devices_Blocked");
    auto blocked = FromJson<List<Text>>(list.empty() ? "[]" : list);
    return blocked && blocked->Contains(ToLower(Device::UniqueIdentifier()));
}

}  // namespace

void PlayFabAuthService::Start() {
    LoadFromLocal();
    LoginFromCacheOrAutoSignUp();
}

void PlayFabAuthService::LoadFromLocal() {
    cluster_ = {};
    const std::string stored = Preferences::GetText(PREFS_TOKEN_KEY);
    if (stored.empty()) return;
    if (auto cluster = FromJson<ClusterAccount>(stored))
        cluster_ = std::move(*cluster);
    else
        LogError("Can not Deserialize Tokens");
}

void PlayFabAuthService::LoginFromCacheOrAutoSignUp() {
    const auto account = cluster_.GetStartUpAccount();
    if (!account || account->customId.empty()) {
        LogInfo("PlayFabAuthService: sign-up new account if not exist");
        return LoginWithCustomID(GetCurrentCustomId(),
                                 std::make_shared<CreateParams>(CreateParams{.isCreateMaster = true}));
    }
    LogInfo("PlayFabAuthService: Login with caches customId");
    LoginWithCustomID(account->customId,
                      account->IsTempAccount() ? std::make_shared<CreateParams>() : nullptr);
}

void PlayFabAuthService::LoginWithCustomID(const Text& customId,
                                           const std::shared_ptr<CreateParams>& create) {
    const auto login = [&](PFAuthManager::LoggedIn success, PFAuthManager::Failed error) {
        PFAuthManager::LoginWithCustomID(customId, std::move(success), std::move(error),
                                         {GameServerSuggestion::TitleDataKey(), PFTitleDataKey::KEY_CONFIG});
    };
    LoginBy(login, customId, create);
}
void PlayFabAuthService::LoginWithAndroidDevice(const std::shared_ptr<CreateParams>& create) {
    LoginBy(PFAuthManager::LoginWithAndroidDevice, Device::UniqueIdentifier(), create);
}
void PlayFabAuthService::LoginWithIOSDevice(const std::shared_ptr<CreateParams>& create) {
    LoginBy(PFAuthManager::LoginWithIOSDevice, Device::UniqueIdentifier(), create);
}

void PlayFabAuthService::LoginBy(const Login& login, const Text& customId,
                                 const std::shared_ptr<CreateParams>& create) {
    GameAnalytic::StartLoginPlayFab();
    // An earlier login may still answer. Its answer is ignored.
    const int number = ++logins_;
    login(
        [=, this](const std::shared_ptr<LoginResult>& result) {
            if (number == logins_) OnLoginSuccessHandler(result, customId, create);
        },
        [=, this](const PlayFabError& error) {
            if (number == logins_) OnLoginFail(error);
        });
}

void PlayFabAuthService::OnLoginSuccessHandler(const std::shared_ptr<LoginResult>& result,
                                               const Text& customId, std::shared_ptr<CreateParams> create) {
    GameAnalytic::LoginPlayFabSuccess();
    LogInfo("Login to PlayFab successful! id={}", result->PlayFabId);
    // The service has lost the account and just created an empty one in its place. The next login finds the
    // empty account, and lets the game server create its player.
    if (result->NewlyCreated && !create) {
        LogError("Create new account with no info");
        return OnLoginFail(PlayFabError{.Error = PlayFabError::AccountNotFound});
    }
    if (!result->NewlyCreated && IsDeviceBlocked(*result))
        return UIManager::Instance().ShowMessage(Translate("UI_ACCOUNT_DEVICE_HAD_BEEN_BLOCK"),
                                                 Translate("UI_NOTICE"),
                                                 [](MessageBox::DialogResult) { Loop::Quit(); });

    PlayFabClient::LogIn(*result);
    if (result->NewlyCreated)
        GameAnalytic::CompleteRegistation(Device::IsAndroid() ? "ANDROID_DEVICE" : "IOS_DEVICE");
    else
        PFLogEvent::Write("DeviceUniqueIdentifier", {{"id", Device::UniqueIdentifier()}});
    auto account = cluster_.FindAccountByPlayerId(result->PlayFabId);
    // This device knows an account only by its custom id until the first login has been answered.
    if (!account) account = cluster_.FindAccountByCustomId(customId);
    if (!account) cluster_.accounts.push_back(account = std::make_shared<NodeAccount>());
    account->playFabId = result->PlayFabId;
    account->customId = customId;
    const int server = PFClientHelper::FindServerFromStatistic(result->InfoResultPayload->PlayerStatistics);
    if (server > 0) account->serverID = server;
    if (result->NewlyCreated && create->isCreateMaster) {
        cluster_.MasterId = result->PlayFabId;
        cluster_.isMaster = true;
    }
    if (result->NewlyCreated || server < 1) {
        if (!create) create = std::make_shared<CreateParams>();
        const bool isMaster = cluster_.MasterId.empty() || cluster_.MasterId == result->PlayFabId;
        (isMaster ? create->needRegisterMasterAccount : create->needRegisterNodeAccount) = true;
    }
    cluster_.startUpPlayFabId = result->PlayFabId;
    SaveToLocal();
    OnLoginSuccess(result, create, account);
}

void PlayFabAuthService::SetMasterId(const Text& id) {
    cluster_.MasterId = id;
    SaveToLocal();
}

void PlayFabAuthService::RemoveLocal() {
    SaveReplacedAccounts();
    Preferences::Remove(PREFS_TOKEN_KEY);
    Preferences::Save();
}

void PlayFabAuthService::LeaveRefusedAccount() {
    SaveReplacedAccounts();
    std::erase(cluster_.accounts, cluster_.GetStartUpAccount());
    auto next = GetMaster();
    for (const auto& account : cluster_.accounts)
        if (!next && account && !account->customId.empty()) next = account;
    if (!next || next->customId.empty()) return RemoveLocal();
    cluster_.startUpPlayFabId = next->playFabId;
    SaveToLocal();
}

void PlayFabAuthService::SwitchToMasterAccount(const Text& masterId, const Text& customId) {
    SaveReplacedAccounts();
    const auto master =
        std::make_shared<NodeAccount>(NodeAccount{.playFabId = masterId, .customId = customId});
    cluster_.MasterId = cluster_.startUpPlayFabId = master->playFabId;
    cluster_.accounts = {master};
    SaveToLocal();
}

void PlayFabAuthService::SwitchToNodeAccount(const Text& playFabId, const Text& customId, int server) {
    auto account = cluster_.FindAccountByPlayerId(playFabId);
    if (!account) cluster_.accounts.push_back(account = std::make_shared<NodeAccount>());
    *account = NodeAccount{.serverID = server, .playFabId = Text(playFabId), .customId = Text(customId)};
    cluster_.startUpPlayFabId = account->playFabId;
    SaveToLocal();
}

void PlayFabAuthService::SwitchToNodeAccount(int server) {
    const auto account = cluster_.FindAccountByServerId(server);
    if (!account) return LogError("Switch to not exist Account");
    SwitchToNodeAccount(account->playFabId, account->customId, server);
}

void PlayFabAuthService::SwitchToTempNodeAccount(int server, const Text& customId) {
    const Text id = customId.empty() ? Text(std::to_string(server) + "-" + NewGuid()) : customId;
    SwitchToNodeAccount(id, id, server);
}

void PlayFabAuthService::SaveToLocal() {
    Preferences::SetText(PREFS_TOKEN_KEY, ToJson(cluster_));
    Preferences::Save();
}

void PlayFabAuthService::SaveReplacedAccounts() const {
    if (cluster_.accounts.empty()) return;
    List<ClusterAccount> kept = kEmpty;
    if (auto before = FromJson<List<ClusterAccount>>(Preferences::GetText(PREFS_REPLACED_KEY, "[]")))
        kept = std::move(*before);
    std::erase_if(kept, [&](const ClusterAccount& old) { return IsEqual(old, cluster_); });
    kept.push_back(cluster_);
    Preferences::SetText(PREFS_REPLACED_KEY, ToJson(kept));
}

}  // namespace talvenor
