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
    /// Subscribers get the lines; without any, the lines wait here.
    Event<void(const std::shared_ptr<ChatMessage>&)> OnReceiveBroadcastChat;

    /// Call this once the player has entered the game. The token is the ticket of the account service. Stops
    /// an earlier connection first.
    void StartService(const Text& playerId, const Text& token, int serverId,
                      const TitleDataServers* serverInfo);
    void StopService();
    bool IsStarted() const { return isStarted_; }
    /// Whether it was started, but is neither connected nor connecting.
    bool IsLost() const { return handler_ && handler_->IsLost(); }
    void TryAgain() {
        if (isStarted_) handler_->TryAgain();
    }
    ClientChatPlayer* PlayerMe() const { return handler_ ? handler_->Player().get() : nullptr; }

    /// Returns false and sends nothing if there was no connection yet. Errors are shown.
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
    /// Tells the chat server about the player's new name or picture. A delay in seconds lets the game server
    /// take them over first.
    void SendUpdateProfileMessage(float delay);

    /// Hands over the lines that wait for a room. Null when it never had any.
    Lines GetNotShowMessages(ChatChanel chanel, const Text& roomName);
    /// Stores older lines of one room in front of those that wait there. The first line says which room it
    /// is.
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
