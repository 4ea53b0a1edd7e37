/*
 * Holds the clan war's state and answers questions about it: who defends which base, what still
 * stands and which clan is the opponent on a given day. Nearly all of it works on
 * listTowerDefenseStatus, which maps a tower to its bases, whose entries may be null. Counting
 * goes through CountAll or CountIn with a test such as IsHeld, and searches by member go through
 * HeldBy. The opponent follows from the weekday, which FightIndexOn turns into an index of
 * opponentClanIds.
 */
#include "model/social/ClanWar.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/events/ItemEvents.h"
#include "model/social/ClanPlayer.h"

namespace talvenor {

DESCRIBE(ClanTowerDefenseBase,
         Member<&Self::id>(0),
         Member<&Self::status>(1),
         Member<&Self::conquestPoint>(2),
         Member<&Self::maxConquestPoint>(3),
         Member<&Self::numDefSuccess>(4),
         Member<&Self::numDefFailed>(5));
// The numbers go on after the 0 to 5 of the base type, so a new field there can't simply take 6.
DESCRIBE(ClanTowerDefenseBasePlayer,
         Extends<ClanTowerDefenseBase>(),
         Member<&Self::memberAssigned>(6),
         Member<&Self::listHeroes>(7));
DESCRIBE(ClanLeaderboard,
         Member<&Self::id>(0),
         Member<&Self::name>(1),
         Member<&Self::badge>(2),
         Member<&Self::level>(3),
         Member<&Self::conquestPoint>(4));
DESCRIBE(ClanWarResult,
         Member<&Self::result>(0, "r"),
         Member<&Self::weekSession>(1, "w"),
         Member<&Self::newLeagueId>(2, "n"),
         Member<&Self::playerData>(3, "p"),
         Member<&Self::opponentData>(4, "o"),
         Member<&Self::dtUpdate>(5, "d"));
DESCRIBE(ClanWar,
         Member<&Self::conquestPoint>(0),
         Member<&Self::listTowerDefenseStatus>(1),
         Member<&Self::opponentClanIds>(2),
         Member<&Self::listPlayerJoined>(3),
         Member<&Self::lastConquestPointOnBattle>(4),
         Member<&Self::totalConquestPoint>(5),
         Member<&Self::seasonPoint>(6),
         Member<&Self::ticketUsed>(7),
         Member<&Self::totalWarTicket>(8),
         Member<&Self::warResult>(9));
DESCRIBE(ClanOpponentBattleData,
         Member<&Self::conquestPoint>(0),
         Member<&Self::listTowerDefenseStatus>(1),
         Member<&Self::ticketUsed>(2),
         Member<&Self::totalWarTicket>(3));
DESCRIBE(ClanOpponent,
         Member<&Self::id>(0),
         Member<&Self::name>(1),
         Member<&Self::level>(2),
         Member<&Self::badge>(3),
         Member<&Self::clanWar>(4),
         Member<&Self::members>(5));
DESCRIBE(ClanWarMemberStatus,
         Member<&Self::tower>(0, "t"),
         Member<&Self::defBase>(1, "d"),
         Member<&Self::memberAssigned>(2, "m"),
         Member<&Self::conquestPoint>(3, "h"),
         Member<&Self::numWinAtk>(4, "wa"),
         Member<&Self::numLoseAtk>(5, "la"),
         Member<&Self::numWinDef>(6, "wd"),
         Member<&Self::numLoseDef>(7, "ld"),
         Member<&Self::maxConquestPoint>(8, "mc"));
DESCRIBE(ClanWarLog,
         Member<&Self::towerId>(0, "i"),
         Member<&Self::playerAtk>(1, "a"),
         Member<&Self::playerDef>(2, "d"),
         Member<&Self::battleLog>(3, "l"),
         Member<&Self::isPlayerAttack>(4, "b"));
DESCRIBE(PlayerClanWar,
         Member<&Self::warTicker>(0, "w"),
         Member<&Self::nextResetSession>(1, "t"),
         Member<&Self::prestigePoint>(2, "p"),
         Member<&Self::listTowerDefBaseHadFight>(3, "b"),
         Member<&Self::listHeroes>(4, "l"),
         Member<&Self::listExchanged>(5, "e"),
         Member<&Self::timeResetExchange>(6, "d"),
         Member<&Self::warResult>(7, "r"));
// Unlike the types above, this one has only short keys and no numbers.
DESCRIBE(ClanWarResultData, Member<&ClanWarResultData::result>("r"),
         Member<&ClanWarResultData::senderName>("s"), Member<&ClanWarResultData::targetName>("t"));

static constexpr int kFullConquestPoint = 200;  // of a base

// Also covers null entries, so the tests built on it can read memberAssigned without checking
// again.
static bool IsHeld(const ClanWar::Base& base) { return base && base->memberAssigned; }
// A base without a member doesn't count as alive, even if its status is ALIVE.
static bool IsAlive(const ClanWar::Base& base) {
    return IsHeld(base) && base->status == ClanTowerStatus::ALIVE;
}
// Adds up the matches of all towers: 3 in one tower and 2 in another give 5. CountIn does the same
// for a single tower.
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

// Returns the towers themselves, not a count: those without a single base that is ready to defend.
List<int> ClanWar::CountTowerBaseNotAssigned() const {
    // With no towers stored, the loop below would find nothing to report, so all four are listed
    // here.
    if (listTowerDefenseStatus.empty()) return {1, 2, 3, 4};
    List<int> towers;
    for (const auto& [tower, bases] : listTowerDefenseStatus)
        if (std::ranges::none_of(bases, [](const Base& base) {
                // Ready means held by a member with an id and given heroes. One such base takes
                // the tower off the list; a tower whose only held base has no heroes stays on it.
                return IsHeld(base) && !base->memberAssigned->playFabId.empty() && !base->listHeroes.empty();
            }))
            towers.push_back(tower);
    return towers;
}

ClanWar::Base ClanWar::GetOwnTowerDefenseBase(int tower, int defBase) const {
    return FindBy(listTowerDefenseStatus.Get(tower), &ClanTowerDefenseBasePlayer::id, defBase);
}

// Stops at the first base whose member has this id, so a second base of the same member would go
// unnoticed. Without a match the tower is -1 and the base null, which the three methods below pass
// on in their own forms.
static std::pair<int, ClanWar::Base> HeldBy(const ClanWar& war, const Text& memberId) {
    for (const auto& [tower, bases] : war.listTowerDefenseStatus)
        for (const ClanWar::Base& base : bases)
            if (IsHeld(base) && base->memberAssigned->playFabId == memberId) return {tower, base};
    return {-1, nullptr};
}
ClanWar::Base ClanWar::GetOwnTowerDefenseBaseByMemberId(const Text& memberId) const {
    return HeldBy(*this, memberId).second;
}
// Gives the tower and the id of the base in it, such as {3, 2}, or {-1, -1} if the member holds
// none.
std::pair<int, int> ClanWar::GetOwnTowerDefenseIdByMemberId(const Text& memberId) const {
    const auto [tower, base] = HeldBy(*this, memberId);
    return {tower, base ? base->id : -1};
}
bool ClanWar::IsMemberAssigned(const Text& memberId) const {
    return HeldBy(*this, memberId).second != nullptr;
}

int ClanWar::FightIndexOn(DateTime day) {
    // Each fight lasts two days: Tuesday and Wednesday are fight 0, Thursday and Friday 1,
    // Saturday and Sunday 2. Monday has none, hence -1.
    constexpr int kFightOf[] = {2, -1, 0, 0, 1, 1, 2};  // from Sunday on
    return kFightOf[day.DayOfWeek()];
}
Text ClanWar::OpponentOn(DateTime day) const {
    const int fight = FightIndexOn(day);
    // Both bounds matter: Monday gives -1, and the clan may have fewer opponents than there are
    // fights. On a Friday the index is 1, so a list with one opponent gives "".
    return fight >= 0 && fight < opponentClanIds.Count() ? opponentClanIds[fight] : Text("");
}
// The day is taken in UTC, so the opponent changes at midnight UTC and not at the player's
// midnight.
Text ClanWar::GetOpponentClanIdByCurrentPhase() const { return OpponentOn(UtcTime::Now()); }

// Readies the bases for a new fight but keeps the assigned members and their heroes. Bases without
// a member are reset as well.
void ClanWar::ResetTowerDefenseBase() {
    for (auto& [tower, bases] : listTowerDefenseStatus)
        for (const Base& base : bases) {
            if (!base) continue;
            base->status = ClanTowerStatus::ALIVE;
            // The maximum is set together with the current points, so each base starts full,
            // whatever its maximum was before.
            base->conquestPoint = base->maxConquestPoint = kFullConquestPoint;
            base->numDefSuccess = base->numDefFailed = 0;
        }
}

// Builds the view of this war that has only points, tickets and towers; opponents, joined players
// and results are left out. Each tower keeps its number and the order of its bases.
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
