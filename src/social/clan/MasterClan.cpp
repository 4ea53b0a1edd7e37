#include "social/clan/MasterClan.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/ClanWar.h"
#include "social/clan/SharedClanInfo.h"

namespace talvenor {

DESCRIBE(MasterClan,
         Member<&Self::serverId>(0),
         Member<&Self::sharedInfo>(1),
         Member<&Self::members>(2),
         Member<&Self::applications>(3),
         Member<&Self::blocks>(4),
         Member<&Self::clanWar>(5),
         Member<&Self::lastUpdate>(6));

ClanMember* MasterClan::FindMemberById(std::string_view playFabId) const {
    for (const auto& member : members)
        if (member && member->playFabId == playFabId) return member.get();
    return nullptr;
}

int MasterClan::CountRoleAssigned(ClanRoleType role) const {
    return static_cast<int>(
        std::ranges::count_if(members, [=](const auto& member) { return member && member->role == role; }));
}

}  // namespace talvenor
