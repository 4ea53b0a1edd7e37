#pragma once

#include <deque>

#include "SessionServer.h"
#include "model/social/ChatChanel.h"

namespace talvenor {
struct ChatMessage;
struct ChatPlayerLoginRequest;
struct ChatPlayerSendChatRequest;
}  // namespace talvenor

namespace talvenor::backend {

class PlayerStore;

/// Fills in the author and time of a line, whatever the client has sent, and replaces line breaks.
std::shared_ptr<ChatMessage> MakeChatMessage(ChatMessage line, const StoredPlayer& author);

struct ChatSession : Session {
    using Session::Session;
    Text language;
    int64_t computerLinesSentUntil = 0;  // later lines of computer players are still to be sent
};

/// The rooms of the world and of each language. Their lines are not saved. Computer players talk, too.
class ChatServer : public SessionServer<ChatSession> {
public:
    ChatServer(PlayerStore& players, const std::string& connectionKey);

    /// Handles messages that have arrived, and sends what computer players have said since.
    void Update();

private:
    using Line = std::shared_ptr<ChatMessage>;
    using Room = std::pair<ChatChanel, Text>;

    void Login(const ChatPlayerLoginRequest& request, ChatSession& session);
    void HandleChatRequest(const ChatPlayerSendChatRequest& request, ChatSession& session);
    List<Line> History(const Room& room, const StoredPlayer& reader) const;
    void RemoveLeastActiveRoom();
    int64_t ComputerPlayersTalkedUntil(const StoredPlayer& reader) const;

    PlayerStore& players_;
    std::map<Room, std::deque<Line>> rooms_;
};

}  // namespace talvenor::backend
