#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// How a clan takes new members.
ENUM(ClanVerificationType, int, OPEN, CLOSED, INVITE_ONLY)

ENUM(ClanRoleType, int, MEMBER, ELDER, DEPUTY, MASTER)

/// What a line of the clan chat is about.
ENUM(EClanSystemMessage, int, PLAYER_CHAT, PLAYER_JOIN_CLAN, PLAYER_LEFT_CLAN, PLAYER_BE_KICKED,
     PLAYER_CHANGED_SETTING, PLAYER_PROMOTED_TO_ELDER, PLAYER_PROMOTED_TO_CLAN_DEPUTY,
     PLAYER_PROMOTED_TO_CLAN_MASTER, PLAYER_DEMOTED_TO_ELDER, PLAYER_DEMOTED_TO_MEMBER, BOSS_HUNT,
     PLAYER_ATTACK_CLAN_WAR, PLAYER_DEFEND_CLAN_WAR)

/// What an officer does with applications.
ENUM(ClanApplicationAct, int, ACCEPT = 0, ACCEPT_ALL = 1, REFUSE = 2, REFUSE_ALL = 4)

/// The bosses that clans hunt; the value is the boss's id in ConfigBoss.
ENUM(ClanBossType, int, KING_OF_LIGHT = 57, QUEEN_OF_DARKNESS = 27)

ENUM(ClanTowerStatus, int, ALIVE, DESTROYED)

/// What clans do in the war today.
ENUM(ClanWarPhase, int, NONE, WAITING_PERIOD, PREPARE, BATTLE)

}  // namespace talvenor
