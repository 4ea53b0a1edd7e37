#include "Answers.h"
#include "ChatServer.h"
#include "ComputerPlayerTalk.h"
#include "ComputerPlayers.h"
#include "PlayerStore.h"
#include "Relations.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/net/messages/ChatMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/WhisperData.h"

namespace talvenor::backend {
namespace {

using Line = std::shared_ptr<ChatMessage>;

/// Stores the line among the receiver's conversations, as his own game would, in case it doesn't reach him.
void Keep(StoredPlayer& guest, const StoredPlayer& author, const Line& line) {
    guest.EditDocument<Whispers>(PFPlayerDataKey::WHISPER, [&](auto& all) {
        auto& talk = all[author.id];
        if (!talk) talk = std::make_shared<WhisperData>();
        talk->Add(line);
        talk->isRead = false;
        talk->guestId = author.id;
        talk->guestServer = line->playerServer;
        talk->guestName = author.displayName;
        talk->guestAvatar = line->avatar;
        talk->guestFrame = line->frame;
        FitInDocument(all);
    });
}

void SendLine(const StoredPlayer& guest, const StoredPlayer& author, const Line& line, GameServer& server) {
    server.Push(guest, WhisperMessageFromServer{.senderId = author.id,
                                                .senderServer = line->playerServer,
                                                .receiverId = guest.id,
                                                .chatMessage = line,
                                                .senderName = author.displayName,
                                                .senderAvatar = line->avatar,
                                                .senderFrame = line->frame});
}

/// Returns the line to store. Takes only the text and the emote from the client, as in every other chat.
ChatMessage LineTo(const StoredPlayer& guest, const ChatMessage& sent) {
    const ChatPlayerSendChatRequest said{.message = sent.textMessage};
    return {.textMessage = std::string(said.GetValidMessage()),
            .emote = sent.emote,
            .chanel = ChatChanel::WHISPER,
            .roomName = guest.id};
}

WhisperBroadcastResponse Whisper(StoredPlayer& player, const WhisperBroadcastRequest& request,
                                 GameServer& server) {
    StoredPlayer* guest = server.Players().Find(request.guestId);
    if (!guest || guest == &player || !request.chatMessage) throw Refusal{Error::WRONG_REQUEST};
    if (Relations::Of(*guest, player.id) == FriendStatus::BLOCKED) throw Refusal{Error::BLOCKED_BY_PLAYER};
    if (Relations::Of(player, guest->id) == FriendStatus::BLOCKED)
        throw Refusal{Error::PLAYER_HAS_BEEN_BLOCK};
    if (ComputerPlayers::Is(*guest)) {
        SendLine(player, *guest, ComputerPlayerTalk::AnswerTo(player, *guest), server);
    } else {
        // Stored even if the receiver is online, because the server may not have noticed yet that his
        // connection is lost.
        const Line line = MakeChatMessage(LineTo(*guest, *request.chatMessage), player);
        server.Change(*guest, [&] { Keep(*guest, player, line); });
        SendLine(*guest, player, line, server);
    }
    return {};
}

const Answers answers(Whisper);

}  // namespace
}  // namespace talvenor::backend
