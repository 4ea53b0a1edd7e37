#pragma once

#include <memory>
#include <string_view>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "social/clan/ClanWar.h"
#include "social/clan/SharedClanInfo.h"

namespace talvenor {

struct ClanApplication;
struct ClanMember;
struct ClanPlayer;

/// The player's clan, as the client holds it.
struct MasterClan {
    int serverId = 0;
    std::shared_ptr<SharedClanInfo> sharedInfo = std::make_shared<SharedClanInfo>();
    List<std::shared_ptr<ClanMember>> members = kEmpty;
    List<std::shared_ptr<ClanApplication>> applications = kEmpty;
    List<std::shared_ptr<ClanPlayer>> blocks = kEmpty;
    std::shared_ptr<ClanWar> clanWar = std::make_shared<ClanWar>();
    DateTime lastUpdate;
    bool joinedClanWar = false;
    int seasonClanWar = 0;

    ClanMember* FindMemberById(std::string_view playFabId) const;
    int CountRoleAssigned(ClanRoleType role) const;
};

}  // namespace talvenor
