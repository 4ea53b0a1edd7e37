#pragma once

#include <cstdint>

#include "engine/values/Text.h"
#include "model/social/ChatChanel.h"

namespace talvenor {

struct ChatMessage {
    static constexpr int kLongestLine = 80;

    Text playerId, playerName;
    int frame = 0, avatar = 0;
    int64_t createAt = 0;  // Unix seconds
    Text textMessage;
    int emote = 0;
    ChatChanel chanel{};
    Text roomName;
    int playerServer = 0;
    bool isPlayerSendChat = true;  // false: news of the clan
};

}  // namespace talvenor
