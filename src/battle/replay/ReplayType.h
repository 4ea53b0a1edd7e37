#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a packet of a replay records.
ENUM(ReplayType, int, IDLE, SPAWN_HERO, SPAWN_PROJECTILE, SPAWN_EFFECT, DESPAWN_OBJECT, POSITION, ROTATION,
     SCALE, ANIM, HP, MANA, TIME_COUNTDOWN, TIME_SCALE, SFX3DAttack, END = 15, CHARACTER_DIED,
     CLAN_BOSS_DAMAGE, CLAN_BOSS_ENRAGE, SPAWN_STATUS_EFFECT, DESPAWN_STATUS_EFFECT, SET_HERO_ACTIVE,
     LUNAR_BOSS_DAMAGE, MAT_CHANGE, NAGA_BOSS_DAMAGE, WORLD_BOSS_DAMAGE)

/// What a replay records of a unit's animation.
ENUM(AnimStateCurrentFrame, uint8_t, OnVictory, OnStartIdle, OnDead, OnStartStun, OnEndStun, OnStartCastSkill,
     OnEndCastSkill, OnStartPerformSkill, OnEndPerformSkill, OnStartAttack, OnEndAttack, OnStartMove,
     OnEndMove, OnForceIdle, OnPrepareAttack, OnSetSkillIndex)

}  // namespace talvenor
