#include "net/api/APINetworkHandler.h"

#include <algorithm>
#include <iterator>

#include "battle/GameManager.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/ui/TouchHandlers.h"
#include "foundation/GiftSource.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/GiftPack.h"
#include "model/net/Debugger.h"
#include "model/net/KickReason.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/AccountMessages.h"
#include "model/shop/SpenderTier.h"
#include "net/NetSignals.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/NetApiConfig.h"
#include "net/accounts/PFClientHelper.h"
#include "net/accounts/PlayFabAuthService.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

namespace {

using Answer = MessageBox::DialogResult;

}  // namespace

APINetworkHandler::APINetworkHandler() : ServerConnection("API-Client-Router", "api-server") {
    SubscribePushes();
}
APINetworkHandler::~APINetworkHandler() { reconnectingObserver_.Cancel(); }

void APINetworkHandler::StartConnect(std::vector<std::string> addresses, int port, std::string connectionKey,
                                     std::shared_ptr<LoginResult> loginResult,
                                     std::shared_ptr<CreateParams> createParams,
                                     std::shared_ptr<NodeAccount> account) {
    SetServer(std::move(addresses), port, std::move(connectionKey));
    loginResult_ = std::move(loginResult);
    createParams_ = std::move(createParams);
    account_ = std::move(account);
    hadSuccessfulConnection_ = needRestartGame_ = false;
    ConnectOrAsk();
}

/// Starts a connection to the current address, or to the next one if that fails at once. Returns false if no
/// address is left.
bool APINetworkHandler::StartConnectServer() {
    do {
        try {
            const bool isIPv6 = Address().find(':') != std::string::npos;  // not supported by our UDP
            return ServerAPINetwork::useTCP || isIPv6
                       ? netClient_.StartTCP(Address(), port_)
                       : netClient_.StartUDP(Address(), port_, connectionKey_, NetClient::RandomClientPort());
        } catch (const std::exception& error) {
            LogError("Connection fail, {}", error.what());
        }
    } while (TakeNextAddress());
    return false;
}

void APINetworkHandler::ConnectOrAsk() {
    // If no connection could be started, the player has to decide, because nothing else would happen.
    if (!StartConnectServer() && !netClient_.Peer()) AskToReconnect();
}

void APINetworkHandler::Stop() {
    Disconnect();
    timeOutChecker_.Clear();
    lost_.clear();
}

/// Ends the connection. Requests that still wait for an answer fail at the next login, or when they time out.
void APINetworkHandler::Disconnect() {
    ++disconnectCount_;
    reconnectingObserver_.Cancel();
    netClient_.Stop();
    showNetworkLoadingChecker_.Clear();
}

void APINetworkHandler::Update() {
    netClient_.Update();
    timeOutChecker_.Update();
    showNetworkLoadingChecker_.Update();
}

void APINetworkHandler::OnRequestSent(const RequestHeader& request) {
    Debugger::Write("NET: {0}...", Debugger::FindConstName<NetAPICommand::Table>(request.NetCommand));
    if (IsTouchAnswered()) tapRequests_.insert(request.RequestId);
}

void APINetworkHandler::OnAnswer(const ResponseHeader& answer) {
    ServerConnection::OnAnswer(answer);
    const std::string command = Debugger::FindConstName<NetAPICommand::Table>(answer.NetCommand);
    if (answer.Error)
        Debugger::WriteError("Receive error {0}, error={1}", command,
                             Debugger::FindConstName<NetAPIErrorCode>(answer.Error));
    else
        Debugger::Write("NET: {0} SUCCESS", command);
    if (tapRequests_.erase(answer.RequestId) > 0) MarkTouchAnswered();
    showNetworkLoadingChecker_.Remove(answer.RequestId);
    UIManager::Instance().HideLoading(this);  // Reconnect has shown it until the login is answered
}

void APINetworkHandler::OnPeerConnected(const std::shared_ptr<NetPeer>& peer) {
    // Requests over the old connection are never answered.
    std::ranges::move(timeOutChecker_.TakeCallbacks(), std::back_inserter(lost_));
    showNetworkLoadingChecker_.Clear();
    tapRequests_.clear();
    if (player_) {
        player_->Connect(peer);
    } else {
        player_ = std::make_shared<ClientDataPlayer>(loginResult_->PlayFabId, peer);
        SetPlayerMe(player_);
        if (const auto& payload = loginResult_->InfoResultPayload) {
            PFDataManager::Instance().ReadDocuments(payload->UserData);
            player_->UpdateDataFromPayload(*payload);
        }
    }
    flagSyncData_ = false;
    hadSuccessfulConnection_ = true;
    bool isReconnect = std::exchange(isReconnecting_, false);
    GameAnalytic::ConnectAPISuccess();

    LoginRequest request{.playerId = loginResult_->PlayFabId,
                         .sessionTicket = loginResult_->SessionTicket,
                         .serverId = account_->serverID,
                         .entityId = loginResult_->EntityId};
    if (createParams_ && createParams_->needRegisterMasterAccount) {
        request.createMaster = true;
    } else if (createParams_ && createParams_->needRegisterNodeAccount) {
        request.createNode = true;
        request.masterId = PlayFabAuthService::Instance().GetMasterId();
    }
    SendRequest(std::move(request),
                {.success = [this, isReconnect](
                                LoginResponse& answer,
                                ClientDataPlayer& player) { OnLoginAnswered(answer, player, isReconnect); },
                 .error = [this](LoginResponse&, int error) { OnLoginRefused(error); },
                 .finally = [this](LoginResponse&, ClientDataPlayer&) { createParams_ = nullptr; },
                 .timeOut = 15,
                 .onTimeOut =
                     [this, disconnects = disconnectCount_] {
                         if (disconnects == disconnectCount_) GiveUpLogin();
                     }});
}

/// Updates the player's data after a login. The game server's data overrides the account service's documents.
/// If no new documents were fetched, the old data stays, because it includes what the player has done since.
void APINetworkHandler::CatchUp(const LoginResponse& answer, ClientDataPlayer& player) {
    if (const auto news = std::exchange(news_, nullptr)) {
        PFDataManager::Instance().ReadDocuments(news->UserData);
        ClientDataPlayer now(player.PlayerId);
        now.UpdateDataFromPayload(*news);
        if (answer.Receipt) now.Sync(*answer.Receipt);
        player.UpdateFrom(now);
    } else if (answer.Receipt) {
        player.Sync(*answer.Receipt);
    }
}

/// Adds the reward for new levels to those that the player will be shown, because the server's message about
/// it was lost with the connection.
static void AddMissedCelebration(ClientDataPlayer& player, int level) {
    auto& rewards = player.Data.ServerRewards;
    const auto next = std::ranges::find_if(rewards, [&](const auto& reward) {
        return reward && reward->source == GiftSource::ACCOUNT_LEVEL_UP && reward->tag >= level;
    });
    const int reached = next == rewards.end() ? player.Statistic.Level : (*next)->tag;
    if (level >= reached) return;
    rewards.insert(next, std::make_shared<GiftPack>(ConfigAccountLevel::LevelUpReward(level, reached)));
}

void APINetworkHandler::OnLoginAnswered(LoginResponse& answer, ClientDataPlayer& player, bool isReconnect) {
    Debugger::Write("Login to ServerAPI successful");
    player.Token = answer.token;
    const int level = player.Statistic.Level;
    CatchUp(answer, player);
    if (isReconnect) AddMissedCelebration(player, level);
    player.EntityKey = loginResult_->EntityId;
    PlayFabAuthService::Instance().SetMasterId(answer.masterId);
    OnLoginSuccess();
    if (isReconnect) Messages::Send(MessageType::OnReLoginSuccessful);
    if (!std::exchange(wasLoggedIn_, true)) OnFirstConnected()(player);
    // Now the callers of lost requests can ask again.
    for (auto& tell : std::exchange(lost_, {})) MainThread::Run(std::move(tell));

    GameAnalytic::Login();
    if (player.IsVerified()) {
        const SpenderTier tier = SpenderTierOf(player.Statistic.SpendMoney);
        tier == SpenderTier::free      ? GameAnalytic::FreeUserLogin()
        : tier == SpenderTier::dolphin ? GameAnalytic::PaidTier1UserLogin()
                                       : GameAnalytic::PaidTier2UserLogin();
    }
    GameAnalytic::SetUserId(player.PlayerId);
    GameAnalytic::SetUserProperty("playfab_id", player.PlayerId);
    GameAnalytic::SetUserProperty("server", account_->serverID);
}

void APINetworkHandler::OnLoginRefused(int error) {
    Debugger::WriteError("Fail to login to ServerAPI, error = {0}",
                         Debugger::FindConstName<NetAPIErrorCode>(error));
    GameAnalytic::LoginFailed(error);
    if (error == NetAPIErrorCode::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER ||
        error == NetAPIErrorCode::ALREADY_A_MASTER_ACCOUNT || error == NetAPIErrorCode::CREATED_ACCOUNT) {
        PlayFabAuthService::Instance().LeaveRefusedAccount();
        ReturnToLogin();
    } else if (error == NetAPIErrorCode::ACCOUNT_ALREADY_ONLINE) {
        UIManager::Instance().ShowMessage(Translate("UI_ALREADY_ONLINE"), [](Answer) { ReturnToLogin(); });
    } else {
        GiveUpLogin();
    }
}

/// Ends the connection, which is useless without a login, and asks the player whether to try again.
void APINetworkHandler::GiveUpLogin() {
    Disconnect();
    AskToReconnect();
}

void APINetworkHandler::OnConnectFail(NetClient& client, const std::shared_ptr<NetPeer>& peer,
                                      const DisconnectInfo& info) {
    if (TakeNextAddress(info)) return Reconnect(flagSyncData_);
    if (HandleKick(info)) return;
    LogError("Can not connect to {}, {}", client.Name(), peer->Address());
    AskToReconnect();
}

/// Handles the reason that the server gave for ending the connection. Returns false if the usual dialog about
/// a lost connection should follow.
bool APINetworkHandler::HandleKick(const DisconnectInfo& info) {
    if (info.AdditionalData.empty()) return false;
    KickReason kick;
    try {
        FrameReader(info.AdditionalData).GetBody(TypeOf<KickReason>::value, &kick);
    } catch (const std::exception& error) {
        LogError("The server's reason to end the connection can't be read: {}", error.what());
        return false;
    }
    needRestartGame_ = true;
    UIManager::Instance().EndLoading();
    if (kick.reason == KickReason::REASON_SERVER_MAINTENANCE ||
        kick.reason == KickReason::REASON_FORCE_UPDATE) {
        Stop();
        UIDialogManager::Instance().ShowDialog(kick.reason == KickReason::REASON_FORCE_UPDATE
                                                   ? UIDialogName::PopupForceUpdate
                                                   : UIDialogName::PopupMaintenance);
        return true;
    }
    if (kick.reason != KickReason::REASON_ALREADY_LOGIN) return false;
    UIManager::Instance().ShowConfirmMessage(
        Translate("UI_ALREADY_LOGGED_ON_ANOTHER_DEVICE"), Translate("UI_NOTICE"),
        [](Answer) { ReturnToLogin(); }, MessageBox::Restart);
    return true;
}

void APINetworkHandler::AskToReconnect() {
    UIManager::Instance().HideLoading(this);
    if (!hadSuccessfulConnection_) addressIndex_ = 0;
    const std::string lost = tapRequests_.empty() ? "" : "\n" + Translate("UI_MAY_BE_UNSAVED");
    UIManager::Instance().ShowConfirmMessage(
        Translate("UI_RECONNECT") + lost, Translate("UI_NOTICE"),
        [self = Ref(this)](Answer answer) {
            if (answer != Answer::Yes) return ReturnToLogin();
            if (self) self->ReconnectForPlayer();
        },
        MessageBox::RestartRetry);
}

/// Reconnects, and fetches the player's data again. During a battle, the old data stays unless the server has
/// changed it.
void APINetworkHandler::ReconnectForPlayer() {
    const int disconnects = disconnectCount_;
    OnReconnect()();
    if (disconnects != disconnectCount_) return;  // the game has gone back to the login instead
    Reconnect(!GameManager::IsInBattle() || flagSyncData_);
}

void APINetworkHandler::Reconnect(bool pullData) {
    LogWarning("Reconnecting{}", pullData ? ", and fetching the player's data" : "");
    UIManager::Instance().ShowLoading(this);
    isReconnecting_ = true;
    Disconnect();
    if (pullData && PlayFabClient::Instance) {
        PFClientHelper::GetPlayerCombinedInfo(
            loginResult_->PlayFabId,
            [self = Ref(this), disconnects = disconnectCount_](Result<PlayerCombinedInfo> info) {
                if (!self || self->disconnectCount_ != disconnects) return;
                if (info) {
                    self->news_ = std::make_shared<PlayerCombinedInfo>(std::move(*info));
                    return self->ConnectOrAsk();
                }
                LogError("[Reconnect] Login To PlayFab Fail {}", info.Error());
                self->AskToReconnect();
            });
        return;
    }
    if (!hadSuccessfulConnection_) return ConnectOrAsk();
    if (StartConnectServer()) return;
    reconnectingObserver_.Cancel();
    reconnectingObserver_ = AfterUnscaled(3, Ref(this), [this] {
        if (!netClient_.Peer()) Reconnect(flagSyncData_);
    });
}

void APINetworkHandler::OnTimeRequestTimeOut(const RequestTimeOut& request) {
    showNetworkLoadingChecker_.Remove(request.requestId);
    if (!player_ || !player_->IsValidConnection()) return;
    const auto& ignored = NetApiConfig::Instance().listCommandIgnoreTimeout;
    if (!ignored.empty()) LogError("No answer to command {}", request.command);
    if (std::find(ignored.begin(), ignored.end(), request.command) != ignored.end()) return;
    UIManager::Instance().ShowConfirmMessage(
        Translate("UI_TIMEOUT"), Translate("UI_NOTICE"),
        [](Answer answer) {
            if (answer == Answer::Yes) ReturnToLogin();
        },
        MessageBox::YesNo);
}

void APINetworkHandler::OnApplicationFocusOrUnPause(bool hasFocus) {
    LogInfo("OnApplicationFocusOrUnPause {}", hasFocus);
    if (!hasFocus) {
        isAutoReconnect_ = true;
        return;
    }
    if (!isAutoReconnect_ || needRestartGame_) return;
    if (isReconnecting_ && !netClient_.Peer()) {
        reconnectingObserver_.Cancel();
        isReconnecting_ = false;
    }
    if (!player_ || player_->IsValidConnection() || isReconnecting_) return;
    isAutoReconnect_ = false;
    ReconnectForPlayer();
}

}  // namespace talvenor
