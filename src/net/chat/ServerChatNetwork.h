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

/// The world chat and the chat of each language. Clan chat and whispers go through the game server. Lines
/// that arrive while no chat is open wait here.
class ServerChatNetwork : public MonoSingleton<ServerChatNetwork> {
public:
    using Lines = List<std::shared_ptr<ChatMessage>>;

    Event<void()> OnLoginServerChatSuccess;
    /// Raised for each new line. If nothing subscribes to it, the line waits for GetNotShowMessages.
    Event<void(const std::shared_ptr<ChatMessage>&)> OnReceiveBroadcastChat;

    /// Connects to the chat, after ending an earlier connection. Call it when the player has entered the
    /// game. `token` is the ticket of the account service.
    void StartService(const Text& playerId, const Text& token, int serverId,
                      const TitleDataServers* serverInfo);
    void StopService();
    bool IsStarted() const { return isStarted_; }
    /// Returns whether the chat was started, but the player is neither logged in to it nor logging in.
    bool IsLost() const { return handler_ && handler_->IsLost(); }
    void TryAgain() {
        if (isStarted_) handler_->TryAgain();
    }
    ClientChatPlayer* PlayerMe() const { return handler_ ? handler_->Player().get() : nullptr; }

    /// Sends a request, or returns false without a session. If the server refuses it, the player is told why.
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
    /// Tells the chat server about the player's new name or picture. `delay` is in seconds, and lets the game
    /// server save the change first.
    void SendUpdateProfileMessage(float delay);

    /// Removes and returns the lines that wait for a room. The result may be null.
    Lines GetNotShowMessages(ChatChanel chanel, const Text& roomName);
    /// Puts older lines of a room in front of those that already wait for it. The first line tells which room
    /// it is.
    void KeepHistory(Lines history);

    void OnFrame() override;
    void OnDestroyed() override;

private:
    void OnLoginSuccess(ChatLoginResponse& response);
    void OnBroadcast(const std::shared_ptr<ChatMessage>& line);

    std::shared_ptr<ChatNetworkHandler> handler_;
    bool isStarted_ = false;
    Map<Text, Lines> unshownMessages_ = kEmpty;
};

}  // namespace talvenor
