#pragma once

#include <memory>

#include "data/Me.h"
#include "foundation/MonoSingleton.h"
#include "net/api/APINetworkHandler.h"
#include "net/api/ServerErrorHandler.h"

namespace talvenor {

struct PlayFabError;
struct TitleDataServer;

enum class LOGIN_STEP {
    NONE,
    STARTING_LOGIN_PLAYFAB,
    LOGIN_PLAYFAB_SUCCESS,
    LOGIN_PLAYFAB_FAIL,
    FETCH_SERVER_INFO,
    CURRENT_SERVER_NOT_FOUND,
    CONNECT_TO_SERVER,
    START_GAME
};

/// Logs in to the account service and to the chosen game server, and sends requests there. It outlives
/// scenes. Most code sends its requests through AskOnce or a RequestSender.
class ServerAPINetwork : public MonoSingleton<ServerAPINetwork> {
public:
    Event<void(LOGIN_STEP)> OnLoginStatus;
    bool LoginAPISuccess = false;  // whether the game server has accepted a login in this session
    LOGIN_STEP LoginStep = LOGIN_STEP::NONE;
    static inline bool useTCP = false;

    /// Logs in, after stopping an earlier connection.
    void StartService();
    /// Ends the connection. The player's data can still be read.
    void StopService();

    ClientDataPlayer* PlayerMe() const { return handler_ ? handler_->Player().get() : nullptr; }
    /// Returns null if there is no player or no service. Never creates the service.
    static ClientDataPlayer* GetPlayerMe() { return HasInstance() ? Instance().PlayerMe() : nullptr; }
    APINetworkHandler* Handler() const { return handler_.get(); }

    bool IsMaintenance() const;
    DateTime FinishedMaintenanceAt() const;
    Text PlayFabToken() const;
    void UpdateLoginStatus(LOGIN_STEP step);

    /// Sends a request, and returns its number, or 0 if there was no connection yet.
    template <class Question>
    int SendRequest(Question question, APIRequestOptions<typename Question::Answer> options = {}) {
        using Answer = typename Question::Answer;
        const auto failed = std::move(options.failed);
        if (failed) {
            options.error = [failed](Answer&, int code) { failed(code); };
            options.onTimeOut = [failed] { failed(0); };
        }
        if (options.showError)
            options.error = [error = std::move(options.error), expected = options.expectedError](
                                Answer& answer, int code) {
                if (code != expected) ServerErrorHandler::HandleError(code);
                if (error) error(answer, code);
            };
        const int number = handler_ ? handler_->SendRequest(std::move(question), std::move(options)) : 0;
        if (!number && failed) failed(0);
        return number;
    }
    /// Returns whether the request with this number still waits for its answer.
    static bool IsAwaiting(int number) {
        return number && HasInstance() && Instance().handler_ && Instance().handler_->IsAwaiting(number);
    }
    /// Sends a request that the player doesn't wait for, such as a note that he has seen an offer. Shows
    /// neither the loading wheel nor errors.
    template <class Question>
    static void Tell(Question question,
                     std::function<void(typename Question::Answer&, ClientDataPlayer&)> success = {}) {
        Instance().SendRequest(
            std::move(question),
            {.success = std::move(success), .timeOut = 0, .showLoading = false, .showError = false});
    }
    template <class Message>
    bool SendMessage(const Message& message) {
        return handler_ && handler_->SendMessage(message);
    }

    void OnFrame() override;
    void OnDestroyed() override;

private:
    void OnPlayFabLoginSuccess(const std::shared_ptr<LoginResult>& result,
                               const std::shared_ptr<CreateParams>& createParams,
                               const std::shared_ptr<NodeAccount>& account);
    void OnPlayFabLoginFail(const PlayFabError& error);
    void OnLoadServerConfigsCompleted();
    static void AskForTitleData(int server);
    /// Fetches the dates of events again, because the game may run for days.
    void OnChangedDay();
    void OnLoginAPISuccess();

    std::shared_ptr<APINetworkHandler> handler_;
    std::shared_ptr<LoginResult> loginResult_;
    std::shared_ptr<CreateParams> createParams_;
    std::shared_ptr<NodeAccount> account_;
    std::shared_ptr<TitleDataServer> foundServerInfo_;
    int numOfLoginPlayFabFail_ = 0;
};

}  // namespace talvenor
