#pragma once

namespace talvenor {

struct ItemInstance;
class ClientDataPlayer;

/// What keeps a hero from rising any further, whatever the player would pay.
enum class LevelLimit {
    None,
    InSlot,      // resonates with the best heroes
    Resonance,   // has to be open first
    BestHeroes,  // are too far behind
    LastLevel,
    Ascension
};

/// So far ahead of the seventh best hero may one be, at every level that this divides.
constexpr int kLevelsAhead = 20;

/// For one who would rise from this level.
LevelLimit LimitOf(const ItemInstance& hero, int level, const ClientDataPlayer& player);

}  // namespace talvenor
