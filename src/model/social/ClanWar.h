#pragma once

#include <memory>
#include <utility>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleResult.h"
#include "model/social/ClanTypes.h"

namespace talvenor {

struct BattleHeroInfo;
struct ClanPlayer;
struct ExchangeItem;
struct PFBattleLogInfo;

struct ClanTowerDefenseBase {
    int id = 0;  // counts from 1 in its tower
    ClanTowerStatus status{};
    int conquestPoint = 0, maxConquestPoint = 0, numDefSuccess = 0, numDefFailed = 0;
};

/// A base with the member who holds it and the team that defends it.
struct ClanTowerDefenseBasePlayer : ClanTowerDefenseBase {
    std::shared_ptr<ClanPlayer> memberAssigned;
    List<std::shared_ptr<BattleHeroInfo>> listHeroes;
};

struct ClanLeaderboard {
    Text id, name;
    int badge = 0, level = 1, conquestPoint = 0;
};

struct ClanWarResult {
    BattleResult result{};
    int weekSession = 0;
    int newLeagueId = 0;  // 0: no promotion
    std::shared_ptr<ClanLeaderboard> playerData, opponentData;
    DateTime dtUpdate;
};

/// What changes on the opponent's side while the clans fight.
struct ClanOpponentBattleData {
    int conquestPoint = 0;
    Map<int, List<std::shared_ptr<ClanTowerDefenseBase>>> listTowerDefenseStatus;
    int ticketUsed = 0, totalWarTicket = 0;
};

/// A clan's side of the war. Maps are by tower.
struct ClanWar {
    int conquestPoint = 0;
    Map<int, List<std::shared_ptr<ClanTowerDefenseBasePlayer>>> listTowerDefenseStatus = kEmpty;
    List<Text> opponentClanIds = kEmpty;  // for the three fights of the week
    List<Text> listPlayerJoined = kEmpty;
    int lastConquestPointOnBattle = 0, totalConquestPoint = 0, seasonPoint = 0, ticketUsed = 0;
    int totalWarTicket = 0;
    std::shared_ptr<ClanWarResult> warResult;

    using Base = std::shared_ptr<ClanTowerDefenseBasePlayer>;
    int CountMemberAssigned() const;
    int CountMemberAssignedInTower(int tower) const;
    /// These return the number of bases that a member holds and that still stand.
    int CountTowerBaseAlive() const;
    int CountDefenseBaseAlive(int tower) const;
    /// Returns the towers without a team to defend them, or null if there are none. If the clan has no bases
    /// yet, returns the first four.
    List<int> CountTowerBaseNotAssigned() const;
    Base GetOwnTowerDefenseBase(int tower, int defBase) const;
    Base GetOwnTowerDefenseBaseByMemberId(const Text& memberId) const;
    /// Returns the tower of the member's base and the base's id there, or -1 and -1 if he holds none.
    std::pair<int, int> GetOwnTowerDefenseIdByMemberId(const Text& memberId) const;
    bool IsMemberAssigned(const Text& memberId) const;
    /// Returns which of the week's three fights a day belongs to, from 0, or -1 on Mondays.
    static int FightIndexOn(DateTime day);
    /// These return the id of the opponent, today or on another day. Empty on Mondays and if there is none.
    Text GetOpponentClanIdByCurrentPhase() const;
    Text OpponentOn(DateTime day) const;
    /// Rebuilds all bases. Members and teams keep their places.
    void ResetTowerDefenseBase();
    ClanOpponentBattleData ToClanOpponentBattleData() const;
};

struct ClanOpponent {
    Text id, name;
    int level = 0, badge = 0;
    std::shared_ptr<ClanWar> clanWar;
    List<std::shared_ptr<ClanPlayer>> members;
};

struct ClanWarMemberStatus {
    int tower = 0, defBase = 0;
    std::shared_ptr<ClanPlayer> memberAssigned;
    int conquestPoint = 0, numWinAtk = 0, numLoseAtk = 0, numWinDef = 0, numLoseDef = 0;
    int maxConquestPoint = 0;
};

struct ClanWarLog {
    int towerId = 0;
    std::shared_ptr<ClanPlayer> playerAtk, playerDef;
    std::shared_ptr<PFBattleLogInfo> battleLog;
    bool isPlayerAttack = false;
};

/// The player's own part in the war.
struct PlayerClanWar {
    int warTicker = 0;  // tickets left
    DateTime nextResetSession;
    int prestigePoint = 0;
    Map<int, List<int>> listTowerDefBaseHadFight;               // bases already fought, by tower
    List<std::shared_ptr<BattleHeroInfo>> listHeroes = kEmpty;  // the attackers, dead or alive
    List<std::shared_ptr<ExchangeItem>> listExchanged = kEmpty;
    DateTime timeResetExchange;
    std::shared_ptr<ClanWarResult> warResult;
};

/// What a line of the clan chat tells about a battle of the war.
struct ClanWarResultData {
    BattleResult result{};
    Text senderName, targetName;
};

}  // namespace talvenor
