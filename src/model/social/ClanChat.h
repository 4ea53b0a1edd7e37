#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

struct ChatMessage;

struct ClanPlayerChatMessage {
    Text playerName;
    int frame = 0, avatar = 0;
    Text textMessage;
    int emote = 0, playerServer = 0;

    std::shared_ptr<ChatMessage> ToChatMessage(const Text& playerId, int64_t createAt) const;
};

/// A line of the clan's chat, or news about the clan.
struct ClanCommonMessage {
    Text senderId;
    int64_t createAt = 0;  // Unix seconds
    EClanSystemMessage sysMsg{};
    std::shared_ptr<ClanPlayerChatMessage> chatMsg;  // only with PLAYER_CHAT
    Text customData;                                 // only with the others: a text or JSON

    /// Returns the line as the chat shows it. News become text such as "PLAYER_JOIN_CLAN;name", which
    /// ClanNews turns into a sentence.
    std::shared_ptr<ChatMessage> ToChatMessage() const;
    /// Returns the member's new role, from news of a promotion or demotion.
    ClanRoleType ParseSysMessageToRole() const;
};

/// The clan's last lines and news, the oldest first.
struct ClanChatHistory {
    static constexpr int kMax = 100;
    List<std::shared_ptr<ClanCommonMessage>> messageHistory = kEmpty;

    void AddMessage(std::shared_ptr<ClanCommonMessage> message) { AddMessages({std::move(message)}); }
    void AddMessages(const List<std::shared_ptr<ClanCommonMessage>>& messages);
    void Clear() { messageHistory.clear(); }
    /// Returns ToChatMessage of all lines, or null if there are none.
    List<std::shared_ptr<ChatMessage>> ToListChatMessage() const;
    /// Returns only the news, or null if there are no lines at all.
    List<std::shared_ptr<ClanCommonMessage>> ToListActivityLog() const;
};

}  // namespace talvenor
