/*
 * Describes the chat message types by tying their fields to numbers that start at 0 in each type,
 * and supplies the one method that shortens outgoing chat text. The description of
 * ChatPlayerSendChatRequest exposes the raw message, so code that wants the shortened text has to
 * call GetValidMessage itself.
 */
#include "net/messages/ChatMessages.h"

#include "engine/describe/Describe.h"
#include "engine/values/Utf16.h"
#include "social/chat/ChatMessage.h"

namespace talvenor {

// Passes 80 to Utf16Prefix as the limit and leaves the stored message unchanged. The result is a
// string_view, which owns no characters, so use it before the request is changed or destroyed.
std::string_view ChatPlayerSendChatRequest::GetValidMessage() const { return Utf16Prefix(message, 80); }

DESCRIBE(ChatCommonErrorResponse);
DESCRIBE(ChatPlayerLoginRequest, Member<&ChatPlayerLoginRequest::playerId>(0),
         Member<&ChatPlayerLoginRequest::sessionTicket>(1), Member<&ChatPlayerLoginRequest::serverId>(2),
         Member<&ChatPlayerLoginRequest::pullHistory>(3), Member<&ChatPlayerLoginRequest::language>(4));
DESCRIBE(ChatLoginResponse, Member<&ChatLoginResponse::token>(0), Member<&ChatLoginResponse::history>(1),
         Member<&ChatLoginResponse::languageChanelHistory>(2));
// The spelling chanel is that of the struct member, as is languageChanelHistory above, and has to
// match it for the member pointer to compile.
DESCRIBE(ChatPlayerSendChatRequest, Member<&ChatPlayerSendChatRequest::server>(0),
         Member<&ChatPlayerSendChatRequest::message>(1), Member<&ChatPlayerSendChatRequest::emote>(2),
         Member<&ChatPlayerSendChatRequest::chanel>(3), Member<&ChatPlayerSendChatRequest::roomName>(4));
DESCRIBE(ChatPlayerSendChatResponse, Member<&ChatPlayerSendChatResponse::msg>(0));
DESCRIBE(ChatServerSendBroadcastResponse, Member<&ChatServerSendBroadcastResponse::msg>(0));
DESCRIBE(ChatPlayerUpdateProfileMessage);
DESCRIBE(WhisperBroadcastRequest, Member<&WhisperBroadcastRequest::guestId>(0),
         Member<&WhisperBroadcastRequest::guestServer>(1), Member<&WhisperBroadcastRequest::chatMessage>(2));
DESCRIBE(WhisperBroadcastResponse);
// Sender fields are not contiguous: id and server are at 0 and 1, then the receiver and the
// message come in, and name, avatar and frame follow at 4 to 6.
DESCRIBE(WhisperMessageFromServer, Member<&WhisperMessageFromServer::senderId>(0),
         Member<&WhisperMessageFromServer::senderServer>(1), Member<&WhisperMessageFromServer::receiverId>(2),
         Member<&WhisperMessageFromServer::chatMessage>(3), Member<&WhisperMessageFromServer::senderName>(4),
         Member<&WhisperMessageFromServer::senderAvatar>(5),
         Member<&WhisperMessageFromServer::senderFrame>(6));
DESCRIBE(WhisperBlockMessageFromServer, Member<&WhisperBlockMessageFromServer::blockerId>(0),
         Member<&WhisperBlockMessageFromServer::blockerServer>(1),
         Member<&WhisperBlockMessageFromServer::blockerName>(2),
         Member<&WhisperBlockMessageFromServer::blockerAvatar>(3),
         Member<&WhisperBlockMessageFromServer::blockerFrame>(4),
         Member<&WhisperBlockMessageFromServer::doLock>(5));

}  // namespace talvenor
