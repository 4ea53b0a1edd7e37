#include "social/clan/ClanWar.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"
#include "events/ItemEvents.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "social/clan/ClanPlayer.h"

namespace talvenor {

DESCRIBE(ClanTowerDefenseBase, Member<&ClanTowerDefenseBase::id>(0), Member<&ClanTowerDefenseBase::status>(1),
         Member<&ClanTowerDefenseBase::conquestPoint>(2), Member<&ClanTowerDefenseBase::maxConquestPoint>(3),
         Member<&ClanTowerDefenseBase::numDefSuccess>(4), Member<&ClanTowerDefenseBase::numDefFailed>(5));
DESCRIBE(ClanTowerDefenseBasePlayer, Extends<ClanTowerDefenseBase>(),
         Member<&ClanTowerDefenseBasePlayer::memberAssigned>(6),
         Member<&ClanTowerDefenseBasePlayer::listHeroes>(7));
DESCRIBE(ClanLeaderboard, Member<&ClanLeaderboard::id>(0), Member<&ClanLeaderboard::name>(1),
         Member<&ClanLeaderboard::badge>(2), Member<&ClanLeaderboard::level>(3),
         Member<&ClanLeaderboard::conquestPoint>(4));
DESCRIBE(ClanWarResult, Member<&ClanWarResult::result>(0, "r"), Member<&ClanWarResult::weekSession>(1, "w"),
         Member<&ClanWarResult::newLeagueId>(2, "n"), Member<&ClanWarResult::playerData>(3, "p"),
         Member<&ClanWarResult::opponentData>(4, "o"), Member<&ClanWarResult::dtUpdate>(5, "d"));
DESCRIBE(ClanWar, Member<&ClanWar::conquestPoint>(0), Member<&ClanWar::listTowerDefenseStatus>(1),
         Member<&ClanWar::opponentClanIds>(2), Member<&ClanWar::listPlayerJoined>(3),
         Member<&ClanWar::lastConquestPointOnBattle>(4), Member<&ClanWar::totalConquestPoint>(5),
         Member<&ClanWar::seasonPoint>(6), Member<&ClanWar::ticketUsed>(7),
         Member<&ClanWar::totalWarTicket>(8), Member<&ClanWar::warResult>(9));
DESCRIBE(ClanOpponentBattleData, Member<&ClanOpponentBattleData::conquestPoint>(0),
         Member<&ClanOpponentBattleData::listTowerDefenseStatus>(1),
         Member<&ClanOpponentBattleData::ticketUsed>(2), Member<&ClanOpponentBattleData::totalWarTicket>(3));
DESCRIBE(ClanOpponent, Member<&ClanOpponent::id>(0), Member<&ClanOpponent::name>(1),
         Member<&ClanOpponent::level>(2), Member<&ClanOpponent::badge>(3), Member<&ClanOpponent::clanWar>(4),
         Member<&ClanOpponent::members>(5));
DESCRIBE(ClanWarMemberStatus, Member<&ClanWarMemberStatus::tower>(0, "t"),
         Member<&ClanWarMemberStatus::defBase>(1, "d"), Member<&ClanWarMemberStatus::memberAssigned>(2, "m"),
         Member<&ClanWarMemberStatus::conquestPoint>(3, "h"),
         Member<&ClanWarMemberStatus::numWinAtk>(4, "wa"), Member<&ClanWarMemberStatus::numLoseAtk>(5, "la"),
         Member<&ClanWarMemberStatus::numWinDef>(6, "wd"), Member<&ClanWarMemberStatus::numLoseDef>(7, "ld"),
         Member<&ClanWarMemberStatus::maxConquestPoint>(8, "mc"));
DESCRIBE(ClanWarLog, Member<&ClanWarLog::towerId>(0, "i"), Member<&ClanWarLog::playerAtk>(1, "a"),
         Member<&ClanWarLog::playerDef>(2, "d"), Member<&ClanWarLog::battleLog>(3, "l"),
         Member<&ClanWarLog::isPlayerAttack>(4, "b"));
DESCRIBE(PlayerClanWar, Member<&PlayerClanWar::warTicker>(0, "w"),
         Member<&PlayerClanWar::nextResetSession>(1, "t"), Member<&PlayerClanWar::prestigePoint>(2, "p"),
         Member<&PlayerClanWar::listTowerDefBaseHadFight>(3, "b"), Member<&PlayerClanWar::listHeroes>(4, "l"),
         Member<&PlayerClanWar::listExchanged>(5, "e"), Member<&PlayerClanWar::timeResetExchange>(6, "d"),
         Member<&PlayerClanWar::warResult>(7, "r"));
DESCRIBE(ClanWarResultData, Member<&ClanWarResultData::result>("r"),
         Member<&ClanWarResultData::senderName>("s"), Member<&ClanWarResultData::targetName>("t"));

}  // namespace talvenor
