/*
 * Numbers the chat commands from 1 and the chat error codes from 0, both with readable names.
 */
#pragma once

#include "model/net/codes/CodeTable.h"

namespace talvenor {

// Counting on from 1 makes CHAT_PLAYER_UPDATE_PROFILE 4.
CODE_TABLE(NetChatCommand, CHAT_PLAYER_LOGIN = 1, CHAT_PLAYER_SEND_CHAT, CHAT_SERVER_SEND_BROADCAST,
           CHAT_PLAYER_UPDATE_PROFILE)

CODE_TABLE(NetChatErrorCode, SUCCESSFUL, COMMON_ERROR, FATAL_ERROR, INTERNAL_NETWORK_ERROR, WRONG_REQUEST)

}  // namespace talvenor
