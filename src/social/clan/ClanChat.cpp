#include "social/clan/ClanChat.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClanPlayerChatMessage,
         Member<&Self::playerName>(0, "0"),
         Member<&Self::frame>(1, "1"),
         Member<&Self::avatar>(2, "2"),
         Member<&Self::textMessage>(3, "3"),
         Member<&Self::emote>(4, "4"),
         Member<&Self::playerServer>(5, "5"));
DESCRIBE(ClanCommonMessage,
         Member<&Self::senderId>(0, "0"),
         Member<&Self::createAt>(1, "1"),
         Member<&Self::sysMsg>(2, "2"),
         Member<&Self::chatMsg>(3, "3"),
         Member<&Self::customData>(4, "4"));
DESCRIBE(ClanChatHistory, Member<&Self::messageHistory>(0));

}  // namespace talvenor
