#pragma once

#include <cstdint>

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a state does to a unit. Other code asks for the states that it needs by their names.
enum StateEffect : uint8_t {
    kRefusable = 1,   // a unit refuses it if it is immune to crowd control or blocks it
    kStopsMoves = 2,  // the unit can't walk
    kStopsSkills = 4,
    kInterrupts = 8,  // the unit ends what it is doing
};

/// The states that a unit can be in, such as a stun, in the order in which they run out.
///   S(state, the question whether a unit is in it, its effects)
/// CCharacter declares five members for each: Stun, OnStun, IsStunned, DoStun and RemoveStun.
// clang-format off
#define TALVENOR_STATES(S) \
    S(Hex, IsHexed, kRefusable | kStopsSkills) \
    S(Terrify, IsTerrify, kRefusable | kStopsSkills) \
    S(Immortal, IsImmortal) \
    S(Immune, IsImmuned) \
    S(Silent, IsSilenced, kRefusable | kStopsSkills) \
    S(Stun, IsStunned, kRefusable | kStopsMoves | kStopsSkills | kInterrupts) \
    S(Root, IsRooted, kRefusable | kStopsMoves) \
    S(Taunt, IsTaunted, kRefusable) \
    S(Disarm, IsDisarmed, kRefusable) \
    S(Ignored, IsIgnored) \
    S(Ghost, IsGhosted) \
    S(Mesmerize, IsMesmerized, kRefusable) \
    S(AirBone, IsAirBoned, kRefusable | kStopsMoves | kStopsSkills | kInterrupts) \
    S(CantBeChosen, IsCantBeChosen) \
    S(CantChangedPosition, IsCantChangedPosition) \
    S(ForceAttackTarget, IsForceAttackTargeted) \
    S(Sleep, IsSleep, kStopsMoves | kStopsSkills) \
    S(IgnoreAllDamage, IsIgnoreAllDamage) \
    S(IgnoreMagicDamage, IsIgnoreMagicDamage) \
    S(Stasis, IsStasis, kStopsMoves | kStopsSkills | kInterrupts) \
    S(Stone, IsIntoStone, kRefusable | kStopsMoves | kStopsSkills | kInterrupts) \
    S(DontReceiveDameOverTime, IsDontReceiveDameOverTime) \
    S(DontReceiveDameBurn, IsDontReceiveDameBurn)
// clang-format on

#define TALVENOR_NAME(state, ...) state,
#define TALVENOR_ENUM(...) ENUM(HardState, uint8_t, __VA_ARGS__)  // ENUM has to see the names
TALVENOR_ENUM(TALVENOR_STATES(TALVENOR_NAME))
#undef TALVENOR_ENUM
#undef TALVENOR_NAME

}  // namespace talvenor
