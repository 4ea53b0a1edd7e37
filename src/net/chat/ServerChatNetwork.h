#pragma once

#include <memory>

#include "data/Me.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"
#include "model/social/ChatChanel.h"
#include "net/api/ServerErrorHandler.h"
#include "net/chat/ChatNetworkHandler.h"

namespace talvenor {

struct TitleDataServers;

/// The chat of the world and of each language; clans and whispers go over the game server. Lines that come
/// while no chat is open wait here.
class ServerChatNetwork : public MonoSingleton<ServerChatNetwork> {
public:
    using Lines = List<std::shared_ptr<ChatMessage>>;

    Event<void()> OnLoginServerChatSuccess;
    /// Whoever listens gets the lines; they don't wait then.
    Event<void(const std::shared_ptr<ChatMessage>&)> OnReceiveBroadcastChat;

    /// Once the player has entered the game. The token is the ticket of the account service. What an earlier
    /// start has left is stopped first.
    void StartService(const Text& playerId, const Text& token, int serverId,
                      const TitleDataServers* serverInfo);
    void StopService();
    bool IsStarted() const { return isStarted_; }
    /// Whether it was started and nobody answers any more.
    bool IsLost() const { return handler_ && handler_->IsLost(); }
    void TryAgain() {
        if (isStarted_) handler_->TryAgain();
    }
    ClientChatPlayer* PlayerMe() const { return handler_ ? handler_->Player().get() : nullptr; }

    /// False, and nothing sent, when there has been no connection yet. Errors are shown.
    template <class Question>
    bool SendRequest(Question question, ChatRequestOptions<typename Question::Answer> options = {}) {
        if (!handler_) return false;
        options.error = [error = std::move(options.error)](typename Question::Answer& answer, int code) {
            ServerErrorHandler::HandleError(code);
            if (error) error(answer, code);
        };
        return handler_->SendRequest(std::move(question), std::move(options));
    }
    template <class Message>
    bool SendMessage(const Message& message) {
        return handler_ && handler_->SendMessage(message);
    }
    /// Others see the player's new name or picture from then on; some seconds later when the game server
    /// needs them first.
    void SendUpdateProfileMessage(float delay);

    /// Hands over what waited for a room. Null when it never had a line.
    Lines GetNotShowMessages(ChatChanel chanel, const Text& roomName);
    /// Lines of one room, whatever each of them says; they are older than those that wait there already.
    void KeepHistory(Lines history);

    void OnFrame() override;
    void OnDestroyed() override;

private:
    void OnLoginSuccess(ChatLoginResponse& response);
    void OnBroadcast(const std::shared_ptr<ChatMessage>& line);

    std::shared_ptr<ChatNetworkHandler> handler_;
    bool isStarted_ = false;
    Map<Text, Lines> notShowMessages_ = kEmpty;
};

}  // namespace talvenor
