#include "social/chat/ChatMessage.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ChatMessage, Member<&ChatMessage::playerId>(0), Member<&ChatMessage::playerName>(1),
         Member<&ChatMessage::frame>(2), Member<&ChatMessage::avatar>(3), Member<&ChatMessage::createAt>(4),
         Member<&ChatMessage::textMessage>(5), Member<&ChatMessage::emote>(6),
         Member<&ChatMessage::chanel>(7), Member<&ChatMessage::roomName>(8),
         Member<&ChatMessage::playerServer>(9), Member<&ChatMessage::isPlayerSendChat>());

}  // namespace talvenor
