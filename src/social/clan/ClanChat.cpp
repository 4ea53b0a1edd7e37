#include "social/clan/ClanChat.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClanPlayerChatMessage, Member<&ClanPlayerChatMessage::playerName>(0, "0"),
         Member<&ClanPlayerChatMessage::frame>(1, "1"), Member<&ClanPlayerChatMessage::avatar>(2, "2"),
         Member<&ClanPlayerChatMessage::textMessage>(3, "3"), Member<&ClanPlayerChatMessage::emote>(4, "4"),
         Member<&ClanPlayerChatMessage::playerServer>(5, "5"));
DESCRIBE(ClanCommonMessage, Member<&ClanCommonMessage::senderId>(0, "0"),
         Member<&ClanCommonMessage::createAt>(1, "1"), Member<&ClanCommonMessage::sysMsg>(2, "2"),
         Member<&ClanCommonMessage::chatMsg>(3, "3"), Member<&ClanCommonMessage::customData>(4, "4"));
DESCRIBE(ClanChatHistory, Member<&ClanChatHistory::messageHistory>(0));

}  // namespace talvenor
