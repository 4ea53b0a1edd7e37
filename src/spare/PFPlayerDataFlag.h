#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Sets of a player's documents. Each bit stands for a PFPlayerDataKey.
struct PFPlayerDataFlag {
    enum : int {
        EMPTY = 0,
        ACCOUNT = 1 << 0,
        REWARD = 1 << 1,
        FORMATION = 1 << 2,
        EQUIPPED_GEAR = 1 << 3,
        SHOP = 1 << 4,
        ACTIVITY = 1 << 5,
        UNDEFINED_MAILBOX = 1 << 6,
        BATTLE_LOG = 1 << 7,
        GAME_MODE = 1 << 8,
        VERSION = 1 << 9,
        BIG_OFFER = 1 << 10,
        FRIEND = 1 << 11,
        BATTLE_PASS = 1 << 12,
        CLAN = 1 << 13,
        EVENT = 1 << 14,
        MATRIX_GAME_MODE = 1 << 15,
        ELDER_TREE = 1 << 16,
        TRAIL_ASCENSION = 1 << 17,
        CASTLE_LORD = 1 << 18,
        ADS = 1 << 19,

        GROUP_INTERNAL = ACCOUNT,
        GROUP_ALL = 0xFFFFF & ~ACTIVITY
    };

    /// Returns the keys of a set, in the order of the bits.
    static List<Text> ConvertToUserDataNames(int flags);
    static bool IsContainsInternalData(int flags) { return (flags & GROUP_INTERNAL) != 0; }
    static bool IsContainsPublicData(int /*flags*/) { return false; }
    static bool IsContainsReadOnlyData(int flags) { return (flags & 0xFFFFF & ~(ACCOUNT | VERSION)) != 0; }
};

}  // namespace talvenor
