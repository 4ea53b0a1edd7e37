#pragma once

#include <memory>
#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/codes/NetChatCommand.h"
#include "model/net/messages/INetData.h"
#include "model/social/ChatChanel.h"

namespace talvenor {

struct ChatMessage;

COMMANDS(Chat, WHISPER_BROADCAST = 2300, WHISPER_MESSAGE_FROM_SERVER, WHISPER_BLOCK_MESSAGE_FROM_SERVER)

/// The answer to a request that failed. Our chat server sends CommonErrorResponse, which looks the same.
struct ChatCommonErrorResponse : Response<void> {};

struct ChatPlayerLoginRequest : Request<NetChatCommand::CHAT_PLAYER_LOGIN, struct ChatLoginResponse> {
    Text playerId, sessionTicket;
    int serverId = 0;
    bool pullHistory = false;
    Text language;

    bool IsValid() const { return !playerId.empty() && !sessionTicket.empty(); }
};
struct ChatLoginResponse : Response<ChatPlayerLoginRequest> {
    Text token;  // goes into the header of every later message
    List<std::shared_ptr<ChatMessage>> history, languageChanelHistory;
};

/// Sends a text or an emote to the chat.
struct ChatPlayerSendChatRequest
    : Request<NetChatCommand::CHAT_PLAYER_SEND_CHAT, struct ChatPlayerSendChatResponse> {
    int server = 0;
    Text message;
    int emote = 0;  // 0: none
    ChatChanel chanel{};
    Text roomName;

    bool IsValid() const { return server >= 1 && (!message.empty() || emote > 0); }
    std::string_view GetValidMessage() const;  // what fits into a line of the chat
};
struct ChatPlayerSendChatResponse : Response<ChatPlayerSendChatRequest> {
    std::shared_ptr<ChatMessage> msg;
};

/// Another player's line. It is pushed, although it has the header of a response.
struct ChatServerSendBroadcastResponse : INetData {
    static constexpr int kCommand = NetChatCommand::CHAT_SERVER_SEND_BROADCAST;
    static constexpr ENetType kNetType = ENetType::MESSAGE;
    ResponseHeader Header{{kNetType, kCommand}};

    std::shared_ptr<ChatMessage> msg;
};

struct ChatPlayerUpdateProfileMessage : OneWay<NetChatCommand::CHAT_PLAYER_UPDATE_PROFILE> {};

struct WhisperBroadcastRequest : Request<NetAPICommand::WHISPER_BROADCAST, struct WhisperBroadcastResponse> {
    Text guestId;
    int guestServer = 0;
    std::shared_ptr<ChatMessage> chatMessage;
};
struct WhisperBroadcastResponse : Response<WhisperBroadcastRequest> {};

struct WhisperMessageFromServer : OneWay<NetAPICommand::WHISPER_MESSAGE_FROM_SERVER> {
    Text senderId;
    int senderServer = 0;
    Text receiverId;
    std::shared_ptr<ChatMessage> chatMessage;
    Text senderName;
    int senderAvatar = 0, senderFrame = 0;
};

struct WhisperBlockMessageFromServer : OneWay<NetAPICommand::WHISPER_BLOCK_MESSAGE_FROM_SERVER> {
    Text blockerId;
    int blockerServer = 0;
    Text blockerName;
    int blockerAvatar = 0, blockerFrame = 0;
    bool doLock = false;  // false: no longer blocked
};

}  // namespace talvenor
