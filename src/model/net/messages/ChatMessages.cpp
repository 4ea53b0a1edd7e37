#include "model/net/messages/ChatMessages.h"

#include "engine/describe/Describe.h"
#include "engine/values/Utf16.h"
#include "model/social/ChatMessage.h"

namespace talvenor {

std::string_view ChatPlayerSendChatRequest::GetValidMessage() const {
    return Utf16Prefix(message, ChatMessage::kLongestLine);
}

DESCRIBE(ChatCommonErrorResponse);
DESCRIBE(ChatPlayerLoginRequest,
         Member<&Self::playerId>(0),
         Member<&Self::sessionTicket>(1),
         Member<&Self::serverId>(2),
         Member<&Self::pullHistory>(3),
         Member<&Self::language>(4));
DESCRIBE(ChatLoginResponse,
         Member<&Self::token>(0),
         Member<&Self::history>(1),
         Member<&Self::languageChanelHistory>(2));
DESCRIBE(ChatPlayerSendChatRequest,
         Member<&Self::server>(0),
         Member<&Self::message>(1),
         Member<&Self::emote>(2),
         Member<&Self::chanel>(3),
         Member<&Self::roomName>(4));
DESCRIBE(ChatPlayerSendChatResponse, Member<&Self::msg>(0));
DESCRIBE(ChatServerSendBroadcastResponse, Member<&Self::msg>(0));
DESCRIBE(ChatPlayerUpdateProfileMessage);
DESCRIBE(WhisperBroadcastRequest,
         Member<&Self::guestId>(0),
         Member<&Self::guestServer>(1),
         Member<&Self::chatMessage>(2));
DESCRIBE(WhisperBroadcastResponse);
DESCRIBE(WhisperMessageFromServer,
         Member<&Self::senderId>(0),
         Member<&Self::senderServer>(1),
         Member<&Self::receiverId>(2),
         Member<&Self::chatMessage>(3),
         Member<&Self::senderName>(4),
         Member<&Self::senderAvatar>(5),
         Member<&Self::senderFrame>(6));
DESCRIBE(WhisperBlockMessageFromServer,
         Member<&Self::blockerId>(0),
         Member<&Self::blockerServer>(1),
         Member<&Self::blockerName>(2),
         Member<&Self::blockerAvatar>(3),
         Member<&Self::blockerFrame>(4),
         Member<&Self::doLock>(5));

}  // namespace talvenor
