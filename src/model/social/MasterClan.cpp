#include "model/social/MasterClan.h"

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanWar.h"
#include "model/social/SharedClanInfo.h"

namespace talvenor {

DESCRIBE(MasterClan,
         Member<&Self::serverId>(0),
         Member<&Self::sharedInfo>(1),
         Member<&Self::members>(2),
         Member<&Self::applications>(3),
         Member<&Self::blocks>(4),
         Member<&Self::clanWar>(5),
         Member<&Self::lastUpdate>(6));

void MasterClan::AddApplication(std::shared_ptr<ClanApplication> application) {
    applications.push_back(std::move(application));
    if (applications.Count() > kMaxApplications) applications.RemoveAt(0);
}
void MasterClan::RemoveApplication(const Text& playFabId) {
    std::erase_if(applications, [&](const auto& one) { return one && one->playFabId == playFabId; });
}

ClanMember* MasterClan::FindMemberById(std::string_view playFabId) const {
    return FindBy(members, &ClanMember::playFabId, playFabId).get();
}

template <class Fits>
static List<std::shared_ptr<ClanMember>> Those(const MasterClan& clan, const Fits& fits) {
    List<std::shared_ptr<ClanMember>> found = kEmpty;
    for (const auto& member : clan.members)
        if (member && fits(*member)) found.push_back(member);
    return found;
}
int MasterClan::CountRoleAssigned(ClanRoleType role) const {
    return Those(*this, [&](const ClanMember& one) { return one.role == role; }).Count();
}
List<std::shared_ptr<ClanMember>> MasterClan::FindMembersWithHighRole() const {
    return Those(*this, [](const ClanMember& one) { return one.role >= ClanRoleType::DEPUTY; });
}
List<std::shared_ptr<ClanMember>> MasterClan::FindElders() const {
    return Those(*this, [](const ClanMember& one) { return one.role == ClanRoleType::ELDER; });
}

std::shared_ptr<ClanMember> MasterClan::GetMemberWithHighestDamage(ClanBossType boss) const {
    if (boss != ClanBossType::KING_OF_LIGHT && boss != ClanBossType::QUEEN_OF_DARKNESS) return nullptr;
    std::shared_ptr<ClanMember> best;
    for (const auto& one : members)
        if (one && (!best || one->GetHighestDamageByBossType(boss) > best->GetHighestDamageByBossType(boss)))
            best = one;
    return best;
}

List<Text> MasterClan::GetMembersIdOnlineOneWeek() const {
    constexpr int kWeek = 7;
    if (members.empty()) return nullptr;
    List<Text> ids = kEmpty;
    for (const auto& one : members)
        if (one && UtcTime::FindDiffDays(DateTime::FromUnixSeconds(one->loginAt), UtcTime::Now()) <= kWeek)
            ids.push_back(one->playFabId);
    return ids;
}

int MasterClan::NumMemberNotCheckedIn(int64_t currentSeconds, int64_t maxNotCheckedInElapsed) const {
    return Those(*this,
                 [&](const ClanMember& one) { return currentSeconds - one.loginAt < maxNotCheckedInElapsed; })
        .Count();
}

ClanLeaderboard MasterClan::ToClanLeaderboard() const {
    return {.id = sharedInfo->id,
            .name = sharedInfo->name,
            .badge = sharedInfo->badge,
            .level = sharedInfo->level,
            .conquestPoint = clanWar ? clanWar->seasonPoint : 0};
}

List<std::shared_ptr<ClanPlayer>> MasterClan::ToListClanPlayer() const {
    List<std::shared_ptr<ClanPlayer>> players = kEmpty;
    players.assign(members.begin(), members.end());
    return players;
}

}  // namespace talvenor
