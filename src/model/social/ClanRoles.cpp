/*
 * Checks a role change step by step and returns the first error found. The comparisons rely on
 * ClanRoleType rising from MEMBER to MASTER.
 */
#include "model/social/ClanRoles.h"

#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"

namespace talvenor {

int ClanRoles::FindError(const MasterClan& clan, const ClanMember& giver, const ClanMember& member,
                         ClanRoleType role) {
    using enum ClanRoleType;
    if (giver.role < DEPUTY) return NetAPIErrorCode::CLAN_MEMBER_PERMISSION_DENIED;
    if (member.role >= giver.role) return NetAPIErrorCode::CLAN_NOT_ENOUGH_PERMISSION;
    if (role == member.role) return NetAPIErrorCode::CLAN_CHANGE_SAME_ROLE;
    // Must come before the next check, which would refuse MASTER because it isn't below the
    // giver's own role.
    if (role == MASTER && giver.role == MASTER) return 0;  // the giver then becomes a plain member
    if (role >= giver.role) return NetAPIErrorCode::CLAN_PROMOTE_HIGHER_ROLE;
    const auto* level = GameConfigManager::configClan->GetConfigByLevel(clan.sharedInfo->level);
    // MEMBER has no limit on its number; the other roles are counted against the clan level's
    // maximum.
    const bool isRare = role != MEMBER;
    return isRare && clan.CountRoleAssigned(role) >= level->GetMaxRoleMemberAvalable(role)
               ? NetAPIErrorCode::CLAN_MAX_ROLE
               : 0;
}

}  // namespace talvenor
