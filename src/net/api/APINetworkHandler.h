#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/time/After.h"
#include "model/data/ClientDataPlayer.h"
#include "net/api/ShowNetworkLoadingChecker.h"
#include "net/transport/ServerConnection.h"

namespace talvenor {

struct CreateParams;
struct LoginResponse;
struct LoginResult;
struct NodeAccount;
struct PlayerCombinedInfo;
struct SyncDataMessage;

/// How a request is sent, and what happens after it. A time-out of 0 waits for ever.
template <class Answer>
struct APIRequestOptions {
    std::function<void(Answer&, ClientDataPlayer&)> success = {};
    std::function<void(Answer&, int error)> error = {};
    std::function<void(Answer&, ClientDataPlayer&)> finally = {};
    int timeOut = 10;  // seconds
    std::function<void()> onTimeOut = {};
    /// Replaces `error` and `onTimeOut` if the caller handles all failures alike. Also called if the request
    /// can't be sent. `reason` is the server's error code, or 0 if there was no answer. If the answer comes
    /// late, `success` still runs.
    std::function<void(int reason)> failed = {};
    float showLoadingAfter = 0.5f;  // seconds
    bool showLoading = true;
    Identity showLoadingFor = kForever;  // the loading wheel vanishes with this object, such as Visit()
    bool showError = true;               // tell the player why the server refused the request
    int expectedError = 0;               // an error that the caller deals with, so no message is shown
};

/// The connection to the game server: finds an address that answers, logs in, reconnects after a lost
/// connection, and handles what the server pushes. The rest of the game talks to ServerAPINetwork.
class APINetworkHandler : public ServerConnection<ClientDataPlayer> {
public:
    APINetworkHandler();
    ~APINetworkHandler() override;

    /// Raised after every login, also those after a reconnect.
    Event<void()> OnLoginSuccess;
    /// Raised after the first successful login of a session, for example to claim what was paid but never
    /// received. Logins after a lost connection send "OnReLoginSuccessful".
    static Event<void(ClientDataPlayer&)>& OnFirstConnected();
    /// Raised before the game reconnects because the player wants it, or has come back to the game.
    static Event<void()>& OnReconnect();

    void StartConnect(std::vector<std::string> addresses, int port, std::string connectionKey,
                      std::shared_ptr<LoginResult> loginResult, std::shared_ptr<CreateParams> createParams,
                      std::shared_ptr<NodeAccount> account);
    void Stop();
    void Update();

    /// Returns the request's number, or 0 without a session.
    template <class Question>
    int SendRequest(Question question, APIRequestOptions<typename Question::Answer> options) {
        if (!options.error) options.error = [](auto&, int) {};  // so that every request has an id
        if (!Ask(question, options)) return 0;
        OnRequestSent(question.Header);
        if (options.showLoading)
            showNetworkLoadingChecker_.Add(question.Header, options.showLoadingAfter, options.showLoadingFor);
        return question.Header.RequestId;
    }

    void OnApplicationFocusOrUnPause(bool hasFocus);

private:
    void OnConnectFail(NetClient& client, const std::shared_ptr<NetPeer>& peer,
                       const DisconnectInfo& info) override;
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override;
    void OnTimeRequestTimeOut(const RequestTimeOut& request) override;

    void SubscribePushes();  // APINetworkHandlerPushes.cpp
    void OnSyncData(SyncDataMessage& message, ClientDataPlayer& player);

    void Disconnect();
    bool StartConnectServer();
    void ConnectOrAsk();
    void AskToReconnect();
    void ReconnectForPlayer();
    void Reconnect(bool pullData);
    bool HandleKick(const DisconnectInfo& info);
    void OnRequestSent(const RequestHeader& request);
    void OnAnswer(const ResponseHeader& answer) override;
    void OnLoginAnswered(LoginResponse& answer, ClientDataPlayer& player, bool isReconnect);
    void CatchUp(const LoginResponse& answer, ClientDataPlayer& player);
    void OnLoginRefused(int error);
    void GiveUpLogin();

    std::vector<std::function<void()>> lost_;  // callbacks of requests that were lost with a connection
    ShowNetworkLoadingChecker showNetworkLoadingChecker_;
    std::set<int> tapRequests_;                 // requests that a tap of the player has sent
    std::shared_ptr<PlayerCombinedInfo> news_;  // player data fetched for the next login

    std::shared_ptr<LoginResult> loginResult_;
    std::shared_ptr<CreateParams> createParams_;
    std::shared_ptr<NodeAccount> account_;

    bool isReconnecting_ = false;
    bool isAutoReconnect_ = false;  // the player left the game: check the connection when he returns
    bool needRestartGame_ = false;  // the server has ended the session: don't reconnect by itself
    bool flagSyncData_ = false;     // the latest connection has brought changed data
    bool wasLoggedIn_ = false;
    int disconnectCount_ = 0;  // counts disconnects, so answers to earlier requests can be ignored
    Delay reconnectingObserver_;
};

}  // namespace talvenor
