#pragma once

#include <functional>
#include <memory>
#include <set>
#include <vector>

#include "Clans.h"
#include "model/social/ClanWar.h"

namespace talvenor::backend {

/// The war between the clans of a game server. Each week has three fights of two days. On the first day,
/// members place teams on the bases of their clan's own towers; on the second day, they attack the enemy's
/// bases. Four weeks are a season.
///
/// Computer players act at times that are computed from their ids and the date. So the server can work out
/// later what they would have done while it wasn't running.
class ClanWars {
public:
    static constexpr int kTickets = 5;  // the most attacks that a member has in a fight

    explicit ClanWars(GameServer& game) : game_(game), clans_(game.AllClans()) {}

    // Weeks count over all seasons, from 1.
    static int WeekAt(DateTime now);
    static int SeasonAt(DateTime now) { return (WeekAt(now) - 1) / 4 + 1; }
    /// Returns the number of a fight, counted over all weeks. Monday still belongs to Sunday's fight.
    static int FightAt(DateTime now);
    static bool IsBattleDay(DateTime day);
    /// Gives a player tickets and living heroes for the current fight, but only once.
    static void ResetForNextFight(StoredPlayer& player);

    /// Lets the war go on up to now. Called once a minute. Returns the clans that have to be saved.
    std::set<StoredClan*> Update(const std::vector<StoredClan*>& clans);
    /// Changes a clan, and sends its members the new state of the war.
    void Change(StoredClan& clan, const std::function<void()>& change) const;
    /// Returns the clan's enemy on a day of the war's current week; null if it has none, as on Mondays.
    StoredClan* EnemyOf(const StoredClan& clan, DateTime day) const;

    /// The points that an attack has won, and those that are left in the base.
    struct Gain {
        int points = 0, left = 0;
    };
    /// Counts the result of an attack. `log` says whether the attacker has won.
    Gain Attack(StoredClan& clan, const StoredPlayer& attacker, int tower, ClanTowerDefenseBasePlayer& base,
                std::shared_ptr<PFBattleLogInfo> log);
    /// Updates real players' teams on the clan's bases, because their heroes may have grown. Don't call this
    /// during a battle, in which they stay as they were when it began.
    void UpdateDefenders(const StoredClan& clan) const;
    /// Removes the team of a member who leaves, except during a battle.
    void Leave(StoredClan& clan, const Text& playerId);
    /// Sends the clan's members the state of their bases, and on battle days also of the enemy's.
    void Push(const StoredClan& clan) const;

private:
    using ClanList = std::vector<StoredClan*>;

    static ClanWar& WarOf(const StoredClan& clan) { return *clan.clan.clanWar; }

    void Join(StoredClan& clan, DateTime now);
    void BeginDay(const ClanList& clans, DateTime day);
    void EndFight(const ClanList& clans, DateTime day);
    void BeginWeek(const ClanList& clans);
    void MatchEnemies(ClanList clans, DateTime day);
    void BeginBattle(StoredClan& clan, DateTime day);
    void PlayForComputerPlayers(const ClanList& clans, DateTime from, DateTime to);
    void AssignToBase(StoredClan& clan, const StoredPlayer& player);
    void SendToAttack(StoredClan& clan, const StoredPlayer& player, DateTime when);
    void Reward(StoredClan& clan, const ClanWarResult& result);
    void ReportAttack(StoredClan& clan, EClanSystemMessage kind, const ClanPlayer& member,
                      const ClanPlayer& other, bool isWon, int64_t time);

    GameServer& game_;
    Clans& clans_;
    std::set<StoredClan*> changed_;
};

}  // namespace talvenor::backend
