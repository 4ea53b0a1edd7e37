#include <gtest/gtest.h>

#include "model/config/GameConfigManager.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanRoles.h"
#include "model/social/MasterClan.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

struct ClanRolesTest : EngineTest {};

TEST_F(ClanRolesTest, RanksAreGivenFromAboveWhileThereIsRoom) {
    using enum ClanRoleType;
    using Error = NetAPIErrorCode;
    GameConfigManager::LoadAll();
    MasterClan clan;
    for (const ClanRoleType role : {MASTER, DEPUTY, ELDER, MEMBER})
        clan.members.push_back(std::make_shared<ClanMember>(ClanMember{.role = role}));
    clan.sharedInfo->level = 1;  // one deputy, two elders
    const struct {
        ClanRoleType giver, member, role;
        int error;
    } cases[] = {
        {MASTER, MEMBER, ELDER, 0},
        {MASTER, MEMBER, DEPUTY, Error::CLAN_MAX_ROLE},
        {MASTER, DEPUTY, MASTER, 0},
        {MASTER, DEPUTY, MEMBER, 0},
        {MASTER, ELDER, ELDER, Error::CLAN_CHANGE_SAME_ROLE},
        {DEPUTY, MEMBER, ELDER, 0},
        {DEPUTY, ELDER, DEPUTY, Error::CLAN_PROMOTE_HIGHER_ROLE},
        {DEPUTY, MEMBER, MASTER, Error::CLAN_PROMOTE_HIGHER_ROLE},
        {DEPUTY, DEPUTY, MEMBER, Error::CLAN_NOT_ENOUGH_PERMISSION},
        {ELDER, MEMBER, ELDER, Error::CLAN_MEMBER_PERMISSION_DENIED},
    };
    for (const auto& [giver, member, role, error] : cases)
        EXPECT_EQ(ClanRoles::FindError(clan, ClanMember{.role = giver}, ClanMember{.role = member}, role),
                  error)
            << ToString(giver) << " makes " << ToString(member) << " " << ToString(role);
}

}  // namespace
}  // namespace talvenor
