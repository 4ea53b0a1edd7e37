#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// The kinds of tiles on the matrix board. GameMatrixBoardHelper sorts them into enemies, items and so on.
ENUM(EMatrixTile, int, EMPTY, UNUSED, GATE_CLOSED, GATE_OPENED, OPENED, UNKNOWN, BLOCKED, WOOD_CHEST,
     GOLD_CHEST, RUNE, NORMAL_ENEMY = 20, VIGILANT_ENEMY, BOSS, GHOUL, PRIEST, SHAMAN, WEREWOLF, BOMBER,
     ALERTED_ENEMY, FREEZING_SPELL = 60, SMALL_BOMB, BULLET, LIFE_POTION, BOOMERANG, CANNON = 90, ELEC_GUN,
     TREE_OF_LIFE, KEY, SUPPORT_HERO, ADS_LUCKY_WHEEL = 1000)

}  // namespace talvenor
