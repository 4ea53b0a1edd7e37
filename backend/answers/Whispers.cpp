#include "Answers.h"
#include "ChatServer.h"
#include "PlayerStore.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/ChatMessages.h"
#include "social/chat/ChatMessage.h"

namespace talvenor::backend {

/// Reaches those who are online.
static WhisperBroadcastResponse Whisper(StoredPlayer& player, const WhisperBroadcastRequest& request,
                                        GameServer& server) {
    StoredPlayer* guest = server.Players().Find(request.guestId);
    if (!guest || !request.chatMessage) throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
    auto line = Sign(*request.chatMessage, player);
    server.Push(*guest, WhisperMessageFromServer{.senderId = player.id,
                                                 .senderServer = line->playerServer,
                                                 .receiverId = guest->id,
                                                 .chatMessage = line,
                                                 .senderName = player.displayName,
                                                 .senderAvatar = line->avatar,
                                                 .senderFrame = line->frame});
    return {};
}

static const Answers answers(Whisper);

}  // namespace talvenor::backend
