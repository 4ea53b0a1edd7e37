#include <algorithm>
#include <string>
#include <utility>

#include "ClanWars.h"
#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "EstimatedBattle.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/battle/GameMode.h"
#include "model/battle/PFBattleLogInfo.h"

// What computer players do in the war of their clans.

namespace talvenor::backend {
namespace {

using Base = ClanTowerDefenseBasePlayer;

HeroTeam BySlot(const List<std::shared_ptr<BattleHeroInfo>>& heroes) {
    HeroTeam team = kEmpty;
    for (const auto& hero : heroes)
        if (hero) team[hero->idx] = hero;
    return team;
}

/// Returns a free base in the tower with the fewest defenders, or null if no base is free.
std::shared_ptr<Base> FreeBaseOf(const ClanWar& war) {
    std::shared_ptr<Base> best;
    int fewest = 0;
    for (const auto& [tower, bases] : war.listTowerDefenseStatus) {
        const auto free = std::ranges::find_if(bases, [](const auto& one) { return !one->memberAssigned; });
        const int held = war.CountMemberAssignedInTower(tower);
        if (free == bases.end() || (best && held >= fewest)) continue;
        best = *free;
        fewest = held;
    }
    return best;
}

}  // namespace

void ClanWars::PlayForComputerPlayers(const ClanList& clans, DateTime from, DateTime to) {
    constexpr int kAttacks = 2, kMinutesOfDay = 24 * 60, kMinutesToPlace = 6 * 60;
    if (ClanWar::FightIndexOn(from) < 0) return;
    const bool isBattle = IsBattleDay(from);
    struct PlannedAction {
        DateTime when;
        StoredClan* clan;
        const StoredPlayer* player;
    };
    std::vector<PlannedAction> actions;
    for (StoredClan* clan : clans) {
        if (!clan->war.isOn) continue;
        for (const auto& member : clan->clan.members) {
            const StoredPlayer* player = clans_.PlayerOf(*member);
            if (!ComputerPlayers::Is(player)) continue;
            for (int i = 0; i < (isBattle ? kAttacks : 1); ++i) {
                const int minute = ComputerPlayers::Choose(*player, "war " + std::to_string(i), DayOf(from),
                                                           isBattle ? kMinutesOfDay : kMinutesToPlace);
                const DateTime when = from.Date().AddSeconds(minute * UtcTime::SECOND_IN_MINUTE);
                if (when >= from && when < to) actions.push_back({when, clan, player});
            }
        }
    }
    std::ranges::stable_sort(actions, {}, &PlannedAction::when);
    for (const PlannedAction& action : actions)
        isBattle ? SendToAttack(*action.clan, *action.player, action.when)
                 : AssignToBase(*action.clan, *action.player);
}

/// Puts a player's team on a free base. If he already has a base, updates his team there, because his heroes
/// may have grown.
void ClanWars::AssignToBase(StoredClan& clan, const StoredPlayer& player) {
    auto base = WarOf(clan).GetOwnTowerDefenseBaseByMemberId(player.id);
    if (!base) base = FreeBaseOf(WarOf(clan));
    const List<HeroTeam> teams = DefendingTeams::Of(player, GameMode::CLAN_WAR);
    if (!base || teams.empty() || teams[0].empty()) return;
    base->memberAssigned = std::make_shared<ClanPlayer>();
    Clans::CopyPlayerData(player, *base->memberAssigned);
    base->listHeroes = kEmpty;
    for (const auto& [slot, hero] : teams[0]) base->listHeroes.push_back(hero);
    changed_.insert(&clan);
}

void ClanWars::SendToAttack(StoredClan& clan, const StoredPlayer& player, DateTime when) {
    StoredClan* enemy = EnemyOf(clan, when);
    const auto own = WarOf(clan).GetOwnTowerDefenseBaseByMemberId(player.id);
    if (!enemy || !own) return;
    std::vector<std::pair<int, std::shared_ptr<Base>>> standing;
    for (const auto& [tower, bases] : WarOf(*enemy).listTowerDefenseStatus)
        for (const auto& base : bases)
            if (base->memberAssigned && base->status == ClanTowerStatus::ALIVE)
                standing.emplace_back(tower, base);
    if (standing.empty()) return;
    const int minute = static_cast<int>(UtcTime::ConvertToUnixTimestamp(when) / UtcTime::SECOND_IN_MINUTE);
    const auto& [tower, base] = standing[static_cast<size_t>(
        ComputerPlayers::Choose(player, "attacks", minute, static_cast<int>(standing.size())))];
    const StoredPlayer* defender = clans_.PlayerOf(*base->memberAssigned);
    if (!defender) return;

    const HeroTeam team = BySlot(own->listHeroes), others = BySlot(base->listHeroes);
    const int chance =
        EstimatedBattle::Chance(DefendingTeams::PowerOf(team), DefendingTeams::PowerOf(others));
    const bool isWon = ComputerPlayers::Choose(player, "wins", minute, 100) < chance;
    const auto log = EstimatedBattle::Log(*defender, isWon);
    log->time = UtcTime::ConvertToUnixTimestamp(when);
    log->gameMode = GameMode::CLAN_WAR;
    log->playerStatistics = EstimatedBattle::Figures(team, others, isWon);
    log->opponentStatistics = EstimatedBattle::Figures(others, team, !isWon);
    ++WarOf(clan).ticketUsed;
    Attack(clan, player, tower, *base, log);
    changed_.insert({&clan, enemy});
}

}  // namespace talvenor::backend
