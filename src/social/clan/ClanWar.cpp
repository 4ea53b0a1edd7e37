#include "social/clan/ClanWar.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"
#include "events/ItemEvents.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "social/clan/ClanPlayer.h"

namespace talvenor {

DESCRIBE(ClanTowerDefenseBase,
         Member<&Self::id>(0),
         Member<&Self::status>(1),
         Member<&Self::conquestPoint>(2),
         Member<&Self::maxConquestPoint>(3),
         Member<&Self::numDefSuccess>(4),
         Member<&Self::numDefFailed>(5));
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
DESCRIBE(ClanWarResultData, Member<&ClanWarResultData::result>("r"),
         Member<&ClanWarResultData::senderName>("s"), Member<&ClanWarResultData::targetName>("t"));

}  // namespace talvenor
