#pragma once

#include <string>
#include <string_view>

#include "engine/describe/Asset.h"
#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"

namespace talvenor {

/// What a figure has in its hand.
struct FigureThing {
    std::string picture;
    Vector2 grip{0.5f, 0.5f};  // where the hand is in the picture, from its lower left corner
    float size = 0.3f;         // a figure of size 1 is 1 high
    float turn = 0;            // clockwise, while the arm rests
    float follows = 0;         // how much of the arm's turning it does as well
};

ENUM(FigureLegs, uint8_t, Legs, Robe, Tail, Hooves)

/// How somebody looks, as content/make-pictures writes it to content/Figures/<name>.json.
class FigureLook : public Asset {
public:
    Color skin, clothes, trim;
    float size = 1, breadth = 1;
    FigureLegs below = FigureLegs::Legs;
    std::string head, behind;  // pictures of the head from both sides
    std::string back;          // wings, a quiver, a cloak
    FigureThing right, left;

    /// Somebody without a look of his own takes that of somebody else, always the same.
    static Ref<FigureLook> Of(std::string_view name);
};

}  // namespace talvenor
