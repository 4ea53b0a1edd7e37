#pragma once

namespace talvenor {

/// A rune of a dungeon or matrix run.
struct PFItemRune {
    int id = 0, currentStack = 1;
};

}  // namespace talvenor
