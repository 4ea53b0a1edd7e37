#include "ClanMembership.h"

#include "ComputerPlayerTalk.h"
#include "ComputerPlayers.h"
#include "foundation/UtcTime.h"
#include "model/social/ChatMessage.h"
#include "model/social/OneLine.h"

namespace talvenor::backend {

Membership MembershipOf(const StoredPlayer& player, GameServer& server, ClanRoleType least) {
    StoredClan* clan = server.AllClans().Of(player);
    if (!clan) throw Refusal{Error::CLAN_NOT_JOINED};
    ClanMember& member = *clan->clan.FindMemberById(player.id);
    if (member.role < least) throw Refusal{Error::CLAN_MEMBER_PERMISSION_DENIED};
    return {server.AllClans(), *clan, member};
}

static std::shared_ptr<ClanCommonMessage> LineOf(const StoredPlayer& author, const Text& text, int emote) {
    const auto said = std::make_shared<ClanPlayerChatMessage>(
        ClanPlayerChatMessage{.playerName = author.displayName,
                              .frame = author.Statistic("frame"),
                              .avatar = author.Statistic("avatar"),
                              .textMessage = OneLine(text),
                              .emote = emote,
                              .playerServer = author.Statistic("server")});
    return std::make_shared<ClanCommonMessage>(ClanCommonMessage{.senderId = author.id,
                                                                 .createAt = UtcTime::CurrentSeconds(),
                                                                 .sysMsg = EClanSystemMessage::PLAYER_CHAT,
                                                                 .chatMsg = said});
}

List<std::shared_ptr<ClanCommonMessage>> MakeChatLines(const Clans& clans, const StoredClan& clan,
                                                       const StoredPlayer& player, const Text& text,
                                                       int emote) {
    if (text.empty() && emote < 1) throw Refusal{Error::WRONG_REQUEST};
    List<std::shared_ptr<ClanCommonMessage>> lines{LineOf(player, text, emote)};
    const auto& members = clan.clan.members;
    const int minute = UtcTime::CurrentShiftSeconds() / UtcTime::SECOND_IN_MINUTE;
    const StoredPlayer* other =
        clans.PlayerOf(*members[ComputerPlayers::Choose(player, "answers", minute, members.Count())]);
    if (other && ComputerPlayers::Is(*other))
        lines.push_back(LineOf(*other, ComputerPlayerTalk::AnswerTo(player, *other)->textMessage, 0));
    return lines;
}

}  // namespace talvenor::backend
