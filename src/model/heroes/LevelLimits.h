#pragma once

namespace talvenor {

struct ItemInstance;
class ClientDataPlayer;
class PFInventory;

/// What keeps a hero from levelling up, whatever the player would pay.
enum class LevelLimit {
    None,
    InSlot,      // the hero is in a resonance slot
    Resonance,   // the resonance has to be unlocked first
    BestHeroes,  // the seventh best hero is too far behind
    LastLevel,
    Ascension
};

/// How many levels a hero may be ahead of the seventh best one. Only checked from level 80 on, at multiples
/// of this number.
constexpr int kLevelsAhead = 20;

/// Returns the level of the seventh best hero, or 1 if there are fewer heroes. If `hero` is given, it counts
/// with `level`. Until the blessing is open, all heroes in resonance slots have this level.
int SeventhBestLevel(const PFInventory& inventory, const ItemInstance* hero = nullptr, int level = 0);

/// Returns the limit for a hero that would level up from `level`.
LevelLimit LimitOf(const ItemInstance& hero, int level, const ClientDataPlayer& player);

}  // namespace talvenor
