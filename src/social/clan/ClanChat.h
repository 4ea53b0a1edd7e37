#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "social/clan/ClanTypes.h"

namespace talvenor {

struct ClanPlayerChatMessage {
    Text playerName;
    int frame = 0, avatar = 0;
    Text textMessage;
    int emote = 0, playerServer = 0;
};

/// A line of the clan's chat, or news about the clan.
struct ClanCommonMessage {
    Text senderId;
    int64_t createAt = 0;  // Unix seconds
    EClanSystemMessage sysMsg{};
    std::shared_ptr<ClanPlayerChatMessage> chatMsg;  // only with PLAYER_CHAT
    Text customData;                                 // only with the others: a text or JSON
};

struct ClanChatHistory {
    List<std::shared_ptr<ClanCommonMessage>> messageHistory = kEmpty;
};

}  // namespace talvenor
