#include "net/api/ServerAPINetwork.h"

#include "data/PFCatalog.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "foundation/SceneName.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFTitleDataKey.h"
#include "model/data/PlayerSignals.h"
#include "model/net/Debugger.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/accounts/GlobalTimer.h"
#include "net/accounts/NetApiConfig.h"
#include "net/accounts/PlayFabAuthService.h"
#include "net/accounts/PlayFabClient.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

void ServerAPINetwork::StartService() {
    StopService();
    account_ = nullptr;  // so a server list that arrives late doesn't log in the previous account
    handler_ = std::make_shared<APINetworkHandler>();
    handler_->OnLoginSuccess.Add<&ServerAPINetwork::OnLoginAPISuccess>(this);
    GameServerSuggestion::Instance().OnLoadDataCompleted.Add<&ServerAPINetwork::OnLoadServerConfigsCompleted>(
        this);
    auto& accounts = PlayFabAuthService::Instance();
    accounts.OnLoginSuccess.Add<&ServerAPINetwork::OnPlayFabLoginSuccess>(this);
    accounts.OnLoginFail.Add<&ServerAPINetwork::OnPlayFabLoginFail>(this);
    NetApiConfig::Instance().OnApplicationFocusOrUnPause.Add<&APINetworkHandler::OnApplicationFocusOrUnPause>(
        handler_.get());
    accounts.Start();
    GlobalTimer::OnChangedDay().Add<&ServerAPINetwork::OnChangedDay>(this);
}

void ServerAPINetwork::StopService() {
    LoginAPISuccess = false;
    if (!handler_) return;
    handler_->OnLoginSuccess.Remove<&ServerAPINetwork::OnLoginAPISuccess>(this);
    handler_->Stop();
    GlobalTimer::OnChangedDay().Remove<&ServerAPINetwork::OnChangedDay>(this);
    if (GameServerSuggestion::IsInstanceValid())
        GameServerSuggestion::Instance()
            .OnLoadDataCompleted.Remove<&ServerAPINetwork::OnLoadServerConfigsCompleted>(this);
    if (PlayFabAuthService::IsInstanceValid()) {
        auto& accounts = PlayFabAuthService::Instance();
        accounts.OnLoginSuccess.Remove<&ServerAPINetwork::OnPlayFabLoginSuccess>(this);
        accounts.OnLoginFail.Remove<&ServerAPINetwork::OnPlayFabLoginFail>(this);
    }
    if (NetApiConfig::IsInstanceValid())
        NetApiConfig::Instance()
            .OnApplicationFocusOrUnPause.Remove<&APINetworkHandler::OnApplicationFocusOrUnPause>(
                handler_.get());
}

void ServerAPINetwork::OnFrame() {
    // Keeps the handler alive, because an answer may restart the service.
    if (std::shared_ptr<APINetworkHandler> handler = handler_) handler->Update();
}

void ServerAPINetwork::OnDestroyed() { StopService(); }

bool ServerAPINetwork::IsMaintenance() const { return foundServerInfo_ && foundServerInfo_->isMaintenance; }

DateTime ServerAPINetwork::FinishedMaintenanceAt() const {
    return foundServerInfo_ ? foundServerInfo_->finishedMaintenanceAt : DateTime();
}

Text ServerAPINetwork::PlayFabToken() const { return loginResult_ ? loginResult_->SessionTicket : nullptr; }

void ServerAPINetwork::UpdateLoginStatus(LOGIN_STEP step) {
    LoginStep = step;
    OnLoginStatus(step);
}

void ServerAPINetwork::OnPlayFabLoginSuccess(const std::shared_ptr<LoginResult>& result,
                                             const std::shared_ptr<CreateParams>& createParams,
                                             const std::shared_ptr<NodeAccount>& account) {
    loginResult_ = result;
    createParams_ = createParams;
    account_ = account;
    UpdateLoginStatus(LOGIN_STEP::LOGIN_PLAYFAB_SUCCESS);
    auto& servers = GameServerSuggestion::Instance();
    if (const auto& known = result->InfoResultPayload) {
        servers.Import(known->TitleData);
        // Read the tables now: the menu shows the running event as soon as it opens, which may be before
        // AskForTitleData gets its answer.
        GameConfigManager::LoadConfigsFromJson(known->TitleData.Get(PFTitleDataKey::KEY_CONFIG));
    }
    if (servers.IsLoadedData())
        OnLoadServerConfigsCompleted();
    else
        servers.StartLoadServerInfosFromPlayFab();
    numOfLoginPlayFabFail_ = 0;
}

void ServerAPINetwork::OnPlayFabLoginFail(const PlayFabError& error) {
    if (error.Error == PlayFabError::AccountBanned) {
        PopupUserBannedParam banned;
        if (!error.ErrorDetails.empty()) {
            const auto& [reason, until] = error.ErrorDetails.At(0);
            banned = {reason, until.empty() ? Text() : until[0]};
        }
        UIDialogManager::Instance().ShowDialog(UIDialogName::PopupUserBanned, banned);
        return;
    }
    UpdateLoginStatus(LOGIN_STEP::LOGIN_PLAYFAB_FAIL);
    if (numOfLoginPlayFabFail_++ <= 2) return ReturnToLogin();
    // Ask the player now, or else the game would try to log in for as long as there is no network or the
    // service has a problem.
    const bool hasAnswered = PlayFabClient::Instance && !error.ErrorMessage.empty();
    const auto damaged = error.ErrorDetails.Get(PlayFabError::DamagedFile);
    UIManager::Instance().ShowMessage(
        !damaged.empty() ? Translate("UI_DAMAGED_FILE", EscapeMarkup(damaged[0]))
        : hasAnswered    ? Translate("UI_REQUEST_REFUSED")
                         : Translate("UI_NETWORK_ERROR") + " " + Translate("UI_OK_TRIES_AGAIN"),
        [](MessageBox::DialogResult) { ReturnToLogin(); });
}

void ServerAPINetwork::OnLoadServerConfigsCompleted() {
    if (!account_) return;
    Debugger::Write("-------------- SERVER API INFO: ----------------");
    UpdateLoginStatus(LOGIN_STEP::FETCH_SERVER_INFO);
    auto& servers = GameServerSuggestion::Instance();
    auto& config = NetApiConfig::Instance();
    if (account_->serverID == 0) account_->serverID = servers.GetNewUserServer();
    int server = account_->serverID;
    foundServerInfo_ = servers.FindServerInfo(server);
    if (!foundServerInfo_ && config.netAddressFromTitleData) {
        UpdateLoginStatus(LOGIN_STEP::CURRENT_SERVER_NOT_FOUND);
        LogError("NOT CONFIG SERVER INFO OF SERVER={}", server);
        return UIDialogManager::Instance().ShowDialog(UIDialogName::PopupForceUpdate);
    }
    if (IsMaintenance()) return UIDialogManager::Instance().ShowDialog(UIDialogName::PopupMaintenance);

    LoginAPISuccess = false;
    bool isDev = config.serverEnv == NetApiConfig::ServerEnvironment::DEV;
    Debugger::Write("Environment: {0}, Build Version: {1}", isDev ? "DEV" : "REAL", config.buildVersion);
    UpdateLoginStatus(LOGIN_STEP::CONNECT_TO_SERVER);
    std::vector<std::string> addresses{config.host};
    int port = config.port;
    if (config.netAddressFromTitleData) {
        addresses = {foundServerInfo_->ip, foundServerInfo_->ipv6};
        addresses.insert(addresses.end(), foundServerInfo_->directIps.begin(),
                         foundServerInfo_->directIps.end());
        port = foundServerInfo_->port;
        useTCP = foundServerInfo_->tcp;
    }
    handler_->StartConnect(std::move(addresses), port, config.secret, loginResult_, createParams_, account_);

    if (!PFCatalog::IsDownloaded()) PFCatalog::StartDownloadCatalog();
    AskForTitleData(server);
}

void ServerAPINetwork::AskForTitleData(int server) {
    const Text hallOfFame = PFTitleDataKey::GetKeyHallofFameByServer(server);
    List<Text> keys{hallOfFame, PFTitleDataKey::KEY_CONFIG};
    if (PFDataManager::Instance().playerRegion == 0) keys.push_back(PFTitleDataKey::KEY_REGION_CONFIG);
    PFDataManager::GetTitleData(keys, [=](const Map<Text, Text>& titleData) {
        if (titleData.empty()) return;
        auto& manager = PFDataManager::Instance();
        manager.ParseHallOfFameData(titleData.Get(hallOfFame));
        GameConfigManager::LoadConfigsFromJson(titleData.Get(PFTitleDataKey::KEY_CONFIG));
        manager.ParseRegionGrandTournament(titleData.Get(PFTitleDataKey::KEY_REGION_CONFIG), server);
        Messages::Send(MessageType::OnEventOfferChanged);  // the events have new dates
    });
}

void ServerAPINetwork::OnChangedDay() {
    if (LoginAPISuccess && account_) AskForTitleData(account_->serverID);
}

void ServerAPINetwork::OnLoginAPISuccess() {
    UpdateLoginStatus(LOGIN_STEP::START_GAME);
    // Each login, also after a lost connection, has replaced the news by a list of those that were read.
    PFDataManager::Instance().GetTitleNews();
    if (Scenes::Active() == SceneName::Login)
        PFDataManager::Instance().InitHallOfFame();
    else
        AskForTitleData(account_->serverID);  // a day may have begun while there was no connection
    LoginAPISuccess = true;
}

}  // namespace talvenor
