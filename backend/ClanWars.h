#pragma once

#include <memory>
#include <set>
#include <vector>

#include "Clans.h"
#include "model/social/ClanWar.h"

namespace talvenor::backend {

/// The war between the clans of a game server. Each week has three fights: a day to place teams on the bases
/// of the own towers, and a day to attack those of the enemy. Four weeks are a season.
///
/// House members do their part at hours that follow from who they are, so all of it can be worked out later,
/// when nobody was there to see it.
class ClanWars {
public:
    static constexpr int kTickets = 5;  // attacks of a member in a fight

    explicit ClanWars(GameServer& game) : game_(game), clans_(game.AllClans()) {}

    // Weeks count over all seasons, from 1.
    static int WeekAt(DateTime now);
    static int SeasonAt(DateTime now) { return (WeekAt(now) - 1) / 4 + 1; }
    /// Counts the fights, also from week to week. Monday still belongs to Sunday's.
    static int FightAt(DateTime now);
    static bool IsBattleDay(DateTime day);
    /// Gives a player what he begins the next fight with; nothing before it is time for that.
    static void Equip(StoredPlayer& player);

    /// Once a minute.
    void Update(const std::vector<StoredClan*>& clans);
    /// Null on Mondays, and when a clan has none.
    StoredClan* EnemyOf(const StoredClan& clan, DateTime day) const;

    /// What an attack has brought, and what it has left of the base.
    struct Gain {
        int points = 0, left = 0;
    };
    /// The log tells whether the attacker has won.
    Gain Attack(StoredClan& clan, const StoredPlayer& attacker, int tower, ClanTowerDefenseBasePlayer& base,
                std::shared_ptr<PFBattleLogInfo> log);
    /// Those who hold bases may have grown since their teams were sent there. In a battle these stay as they
    /// were when it began.
    void Renew(const StoredClan& clan) const;
    /// Whoever leaves takes his team with him, but not out of a battle.
    void Leave(StoredClan& clan, const Text& playerId);
    /// Both sides hear what has become of their bases.
    void Push(const StoredClan& clan) const;
    /// Keeps what has changed, and pushes it.
    void Keep(const std::set<StoredClan*>& clans) const;

private:
    using Many = std::vector<StoredClan*>;

    static ClanWar& WarOf(const StoredClan& clan) { return *clan.clan.clanWar; }

    void Join(StoredClan& clan, DateTime now);
    void BeginDay(const Many& clans, DateTime day);
    void EndFight(const Many& clans, DateTime day);
    void BeginWeek(const Many& clans);
    void DrawEnemies(Many clans, DateTime day);
    void BeginBattle(StoredClan& clan, DateTime day);
    void LetHousePlayersPlay(const Many& clans, DateTime from, DateTime to);
    void Place(StoredClan& clan, const StoredPlayer& player);
    void SendToAttack(StoredClan& clan, const StoredPlayer& player, DateTime when);
    void Reward(StoredClan& clan, const ClanWarResult& result);
    void Tell(StoredClan& clan, EClanSystemMessage kind, const ClanPlayer& member, const ClanPlayer& other,
              bool isWon, int64_t time);

    GameServer& game_;
    Clans& clans_;
    std::set<StoredClan*> changed_;
};

}  // namespace talvenor::backend
