#pragma once

#include "Answers.h"
#include "Clans.h"

namespace talvenor::backend {

/// A clan and one of its members.
struct Membership {
    Clans& clans;
    StoredClan& clan;
    ClanMember& member;
};
/// Throws a Refusal if the player has no clan, or a lower role than `least`.
Membership MembershipOf(const StoredPlayer& player, GameServer& server,
                        ClanRoleType least = ClanRoleType::MEMBER);

/// Returns a member's chat line, and sometimes the answer of a computer player. Throws a Refusal if the line
/// is empty.
List<std::shared_ptr<ClanCommonMessage>> MakeChatLines(const Clans& clans, const StoredClan& clan,
                                                       const StoredPlayer& player, const Text& text,
                                                       int emote);

}  // namespace talvenor::backend
