/*
 * Describes the fields of ChatMessage, ten of them under the numbers 0 to 9 and isPlayerSendChat
 * through MEMBERS, without a number.
 */
#include "model/social/ChatMessage.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ChatMessage, Member<&Self::playerId>(0), Member<&Self::playerName>(1), Member<&Self::frame>(2),
         Member<&Self::avatar>(3), Member<&Self::createAt>(4), Member<&Self::textMessage>(5),
         Member<&Self::emote>(6), Member<&Self::chanel>(7), Member<&Self::roomName>(8),
         Member<&Self::playerServer>(9), MEMBERS(isPlayerSendChat));

}  // namespace talvenor
