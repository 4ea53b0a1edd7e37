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
/// Refuses whoever has no clan, or too low a role there.
Membership MembershipOf(const StoredPlayer& player, GameServer& server,
                        ClanRoleType least = ClanRoleType::MEMBER);

/// What a member says, and what another one answers: house players talk to one another's guests. Refuses
/// those who say nothing.
List<std::shared_ptr<ClanCommonMessage>> Talk(const Clans& clans, const StoredClan& clan,
                                              const StoredPlayer& player, const Text& text, int emote);

}  // namespace talvenor::backend
