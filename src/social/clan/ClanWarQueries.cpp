#include <algorithm>

#include "foundation/UtcTime.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/ClanWar.h"

namespace talvenor {

static constexpr int kFullConquestPoint = 200;  // of a base

static bool IsHeld(const ClanWar::Base& base) { return base && base->memberAssigned; }
static bool IsAlive(const ClanWar::Base& base) {
    return IsHeld(base) && base->status == ClanTowerStatus::ALIVE;
}
static int CountAll(const ClanWar& war, bool (*fits)(const ClanWar::Base&)) {
    int count = 0;
    for (const auto& [tower, bases] : war.listTowerDefenseStatus) count += std::ranges::count_if(bases, fits);
    return count;
}
static int CountIn(const ClanWar& war, int tower, bool (*fits)(const ClanWar::Base&)) {
    return static_cast<int>(std::ranges::count_if(war.listTowerDefenseStatus.Get(tower), fits));
}

int ClanWar::CountMemberAssigned() const { return CountAll(*this, IsHeld); }
int ClanWar::CountMemberAssignedInTower(int tower) const { return CountIn(*this, tower, IsHeld); }
int ClanWar::CountTowerBaseAlive() const { return CountAll(*this, IsAlive); }
int ClanWar::CountDefenseBaseAlive(int tower) const { return CountIn(*this, tower, IsAlive); }

List<int> ClanWar::CountTowerBaseNotAssigned() const {
    if (listTowerDefenseStatus.empty()) return {1, 2, 3, 4};
    List<int> towers;
    for (const auto& [tower, bases] : listTowerDefenseStatus)
        if (std::ranges::none_of(bases, [](const Base& base) {
                return IsHeld(base) && !base->memberAssigned->playFabId.empty() && !base->listHeroes.empty();
            }))
            towers.push_back(tower);
    return towers;
}

ClanWar::Base ClanWar::GetOwnTowerDefenseBase(int tower, int defBase) const {
    for (const Base& base : listTowerDefenseStatus.Get(tower))
        if (base && base->id == defBase) return base;
    return nullptr;
}

static std::pair<int, ClanWar::Base> HeldBy(const ClanWar& war, const Text& memberId) {
    for (const auto& [tower, bases] : war.listTowerDefenseStatus)
        for (const ClanWar::Base& base : bases)
            if (IsHeld(base) && base->memberAssigned->playFabId == memberId) return {tower, base};
    return {-1, nullptr};
}
ClanWar::Base ClanWar::GetOwnTowerDefenseBaseByMemberId(const Text& memberId) const {
    return HeldBy(*this, memberId).second;
}
std::pair<int, int> ClanWar::GetOwnTowerDefenseIdByMemberId(const Text& memberId) const {
    const auto [tower, base] = HeldBy(*this, memberId);
    return {tower, base ? base->id : -1};
}
bool ClanWar::IsMemberAssigned(const Text& memberId) const {
    return HeldBy(*this, memberId).second != nullptr;
}

int ClanWar::FightOf(DateTime day) {
    constexpr int kFightOf[] = {2, -1, 0, 0, 1, 1, 2};  // from Sunday on
    return kFightOf[day.DayOfWeek()];
}
Text ClanWar::OpponentOn(DateTime day) const {
    const int fight = FightOf(day);
    return fight >= 0 && fight < opponentClanIds.Count() ? opponentClanIds[fight] : Text("");
}
Text ClanWar::GetOpponentClanIdByCurrentPhase() const { return OpponentOn(UtcTime::Now()); }

void ClanWar::ResetTowerDefenseBase() {
    for (auto& [tower, bases] : listTowerDefenseStatus)
        for (const Base& base : bases) {
            if (!base) continue;
            base->status = ClanTowerStatus::ALIVE;
            base->conquestPoint = base->maxConquestPoint = kFullConquestPoint;
            base->numDefSuccess = base->numDefFailed = 0;
        }
}

ClanOpponentBattleData ClanWar::ToClanOpponentBattleData() const {
    ClanOpponentBattleData seen{.conquestPoint = conquestPoint,
                                .listTowerDefenseStatus = kEmpty,
                                .ticketUsed = ticketUsed,
                                .totalWarTicket = totalWarTicket};
    for (const auto& [tower, bases] : listTowerDefenseStatus)
        seen.listTowerDefenseStatus[tower] = {bases.begin(), bases.end()};
    return seen;
}

}  // namespace talvenor
