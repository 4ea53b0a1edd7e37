#pragma once

namespace talvenor {

struct ClanMember;
struct MasterClan;
enum class ClanRoleType : int;

/// The rules for changing a member's role in a clan.
struct ClanRoles {
    /// Returns the NetAPIErrorCode that says why `giver` can't give `member` the role, or 0 if he can.
    static int FindError(const MasterClan& clan, const ClanMember& giver, const ClanMember& member,
                         ClanRoleType role);
};

}  // namespace talvenor
