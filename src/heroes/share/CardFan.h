#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/values/List.h"

namespace talvenor {

struct ConfigHeroRecord;

/// Spreads heroes as a hand of cards: the best ones large in the middle, the others to both sides.
struct CardFan {
    struct Card {
        const ConfigHeroRecord* hero;
        Vector2 place;  // of its middle, relative to the middle of the fan
        float tilt;     // degrees
        float scale;
    };
    /// Returns the cards from the lowest to the topmost.
    static std::vector<Card> Spread(const List<const ConfigHeroRecord*>& heroes);
};

}  // namespace talvenor
