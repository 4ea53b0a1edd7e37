#pragma once

#include <memory>
#include <string_view>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "model/social/ClanWar.h"
#include "model/social/SharedClanInfo.h"

namespace talvenor {

struct ClanApplication;
struct ClanMember;
struct ClanPlayer;
enum class ClanBossType : int;
enum class ClanRoleType : int;

/// A clan, as the client and the server hold it.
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

    static constexpr int kMaxApplications = 50;
    /// Adds an application, and removes the oldest one if there are too many.
    void AddApplication(std::shared_ptr<ClanApplication> application);
    void RemoveApplication(const Text& playFabId);

    // On the client, `members` may only have the player until the others are fetched.
    ClanMember* FindMemberById(std::string_view playFabId) const;
    int CountRoleAssigned(ClanRoleType role) const;
    /// Returns the master and the deputies.
    List<std::shared_ptr<ClanMember>> FindMembersWithHighRole() const;
    List<std::shared_ptr<ClanMember>> FindElders() const;
    /// Returns the member with the highest damage, the first one if several are equal.
    std::shared_ptr<ClanMember> GetMemberWithHighestDamage(ClanBossType boss) const;
    /// Returns the ids of the members who were online today or on one of the seven days before, or null
    /// without members.
    List<Text> GetMembersIdOnlineOneWeek() const;
    /// Returns how many members were online during the last `maxNotCheckedInElapsed` seconds, in spite of its
    /// name.
    int NumMemberNotCheckedIn(int64_t currentSeconds, int64_t maxNotCheckedInElapsed) const;
    ClanLeaderboard ToClanLeaderboard() const;
    List<std::shared_ptr<ClanPlayer>> ToListClanPlayer() const;
};

}  // namespace talvenor
