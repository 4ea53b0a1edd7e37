#pragma once

namespace talvenor {

struct ClanMember;
struct MasterClan;
enum class ClanRoleType : int;

/// Whether one member of a clan may give another this rank.
struct ClanRoles {
    /// Why not, as an error of NetAPIErrorCode; 0 when nothing is in the way.
    static int WhyNot(const MasterClan& clan, const ClanMember& giver, const ClanMember& member,
                      ClanRoleType role);
};

}  // namespace talvenor
