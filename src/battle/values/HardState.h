#pragma once

#include <cstdint>

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a state does to a unit, and how it runs.
enum StateTrait : uint8_t {
    kRefusable = 1,     // crowd control: a unit refuses it if it is immune, or blocks it
    kStopsMoves = 2,    // the unit can't walk
    kStopsAttacks = 4,  // the unit can't make normal attacks
    kStopsSkills = 8,   // the unit can't begin to use a skill
    kStopsAll = kStopsMoves | kStopsAttacks | kStopsSkills,
    kInterrupts = 16,  // breaks off the skills that ask KRules::IsInterup
    kBeginsOnce = 32,  // its event isn't raised again when the state is prolonged
    kNeverEnds = 64,   // lasts until it is taken back, whatever its time
};

/// The states that a unit can be in, such as a stun, in the order in which they run out.
///   S(state, the question whether a unit is in it, its traits)
/// CCharacter declares five members for each: Stun, OnStun, IsStunned, DoStun and RemoveStun.
// clang-format off
#define TALVENOR_STATES(S) \
    S(Hex, IsHexed, kRefusable | kStopsAttacks | kStopsSkills) \
    S(Terrify, IsTerrify, kRefusable | kStopsAttacks | kStopsSkills) \
    S(Immortal, IsImmortal) \
    S(Immune, IsImmuned) \
    S(Silent, IsSilenced, kRefusable | kStopsSkills) \
    S(Stun, IsStunned, kRefusable | kStopsAll | kInterrupts) \
    S(Root, IsRooted, kRefusable | kStopsMoves) \
    S(Taunt, IsTaunted, kRefusable) \
    S(Disarm, IsDisarmed, kRefusable | kStopsAttacks) \
    S(Ignored, IsIgnored) \
    S(Ghost, IsGhosted) \
    S(Mesmerize, IsMesmerized, kRefusable | kBeginsOnce) \
    S(AirBone, IsAirBoned, kRefusable | kStopsAll | kInterrupts) \
    S(CantBeChosen, IsCantBeChosen) \
    S(CantChangedPosition, IsCantChangedPosition) \
    S(ForceAttackTarget, IsForceAttackTargeted) \
    S(Sleep, IsSleep, kStopsMoves | kStopsSkills) \
    S(IgnoreAllDamage, IsIgnoreAllDamage) \
    S(IgnoreMagicDamage, IsIgnoreMagicDamage) \
    S(Stasis, IsStasis, kStopsAll | kInterrupts | kBeginsOnce) \
    S(Stone, IsIntoStone, kRefusable | kStopsAll | kInterrupts | kBeginsOnce) \
    S(DontReceiveDameOverTime, IsDontReceiveDameOverTime, kNeverEnds) \
    S(DontReceiveDameBurn, IsDontReceiveDameBurn, kNeverEnds)
// clang-format on

#define TALVENOR_NAME(state, ...) state,
#define TALVENOR_ENUM(...) ENUM(HardState, uint8_t, __VA_ARGS__)  // ENUM has to see the names
TALVENOR_ENUM(TALVENOR_STATES(TALVENOR_NAME))
#undef TALVENOR_ENUM
#undef TALVENOR_NAME

}  // namespace talvenor
