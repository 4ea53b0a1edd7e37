/*
 * Keeps the clan's recent lines and converts them for display. A ClanCommonMessage is either a
 * player's chat line or news, and sysMsg decides which: chat lines go through
 * ClanPlayerChatMessage, while news become the name of the sysMsg and an argument taken from
 * customData. ClanChatHistory stores both kinds in one list, cuts it to kMax, and gives out either
 * everything as chat lines or the news alone.
 */
#include "model/social/ClanChat.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/values/Map.h"
#include "engine/values/OrEmpty.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanPlayer.h"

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

// The sender's id and the time come from the enclosing ClanCommonMessage, since this record
// doesn't hold them.
std::shared_ptr<ChatMessage> ClanPlayerChatMessage::ToChatMessage(const Text& playerId,
                                                                  int64_t createAt) const {
    return std::make_shared<ChatMessage>(ChatMessage{.playerId = playerId,
                                                     .playerName = playerName,
                                                     .frame = frame,
                                                     .avatar = avatar,
                                                     .createAt = createAt,
                                                     .textMessage = textMessage,
                                                     .emote = emote,
                                                     .chanel = ChatChanel::CLAN,
                                                     .playerServer = playerServer});
}

/// Returns the part of a news line that varies, such as a member's name.
static Text ArgumentOf(const ClanCommonMessage& news) {
    using enum EClanSystemMessage;
    // The format of customData depends on sysMsg: JSON for joining and kicking, and text that is
    // passed on unchanged in the default case.
    switch (news.sysMsg) {
        case PLAYER_JOIN_CLAN: {
            // Only the name is used from the member's JSON; if no member can be read from it, the
            // argument is empty.
            auto member = FromJson<ClanMember>(news.customData);
            return member ? member->displayName : Text();
        }
        case PLAYER_BE_KICKED: {  // customData has one entry: id and name
            auto kicked = FromJson<Map<Text, Text>>(news.customData);
            // The emptiness test must come before At(0), as the JSON may hold no entry.
            return kicked && !kicked->empty() ? kicked->At(0).second : Text();
        }
        case PLAYER_CHAT:
        case PLAYER_CHANGED_SETTING:
        case BOSS_HUNT:
            return "";
        default:
            return news.customData;
    }
}

std::shared_ptr<ChatMessage> ClanCommonMessage::ToChatMessage() const {
    if (sysMsg == EClanSystemMessage::PLAYER_CHAT) return OrEmpty(chatMsg).ToChatMessage(senderId, createAt);
    // With PLAYER_BE_KICKED and customData {"17":"Ann"}, the text is "PLAYER_BE_KICKED;Ann". The
    // semicolon stays even if the argument is empty, as in "BOSS_HUNT;".
    return std::make_shared<ChatMessage>(
        ChatMessage{.playerId = senderId,
                    .createAt = createAt,
                    .textMessage = std::string(ToString(sysMsg)) + ";" + ArgumentOf(*this),
                    .chanel = ChatChanel::CLAN,
                    .isPlayerSendChat = false});
}

// News that has nothing to do with roles gives MEMBER too, just like PLAYER_DEMOTED_TO_MEMBER, so
// check sysMsg before relying on the result.
ClanRoleType ClanCommonMessage::ParseSysMessageToRole() const {
    using enum EClanSystemMessage;
    switch (sysMsg) {
        case PLAYER_PROMOTED_TO_ELDER:
        case PLAYER_DEMOTED_TO_ELDER:
            return ClanRoleType::ELDER;
        case PLAYER_PROMOTED_TO_CLAN_DEPUTY:
            return ClanRoleType::DEPUTY;
        case PLAYER_PROMOTED_TO_CLAN_MASTER:
            return ClanRoleType::MASTER;
        default:
            return ClanRoleType::MEMBER;
    }
}

void ClanChatHistory::AddMessages(const List<std::shared_ptr<ClanCommonMessage>>& messages) {
    auto& all = messageHistory;
    all.insert(all.end(), messages.begin(), messages.end());
    // Drops the oldest lines from the front: 98 stored and 5 new ones make 103, so the first 3 go.
    if (all.Count() > kMax) all.erase(all.begin(), all.end() - kMax);
}

List<std::shared_ptr<ChatMessage>> ClanChatHistory::ToListChatMessage() const {
    List<std::shared_ptr<ChatMessage>> lines;
    for (const auto& message : messageHistory)
        if (message) lines.push_back(message->ToChatMessage());
    return lines;
}

List<std::shared_ptr<ClanCommonMessage>> ClanChatHistory::ToListActivityLog() const {
    if (messageHistory.empty()) return nullptr;
    // Starts as an empty list and not as null, so that a history with chat lines but no news
    // differs from one without lines.
    List<std::shared_ptr<ClanCommonMessage>> news = kEmpty;
    std::ranges::copy_if(messageHistory, std::back_inserter(news), [](const auto& message) {
        return message && message->sysMsg != EClanSystemMessage::PLAYER_CHAT;
    });
    return news;
}

}  // namespace talvenor
