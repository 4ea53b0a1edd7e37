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
    float follows = 0;         // how far it turns with the arm: 0 not at all, 1 all the way
};

/// How somebody looks, as content/make-pictures writes it to content/Figures/<name>.json.
/// Lengths are shares of the height of a figure of size 1.
class FigureLook : public Asset {
public:
    Color magic;  // that it casts
    float size = 1;
    float hip = 0.3f, neck = 0.6f;   // above the ground
    Vector2 shoulder{0.1f, -0.07f};  // from the neck; the other one is on the other side
    float arm = 0.22f;               // down to the hand
    // Pictures:
    std::string head, headBehind, torso, torsoBehind;  // seen from the front and from behind
    std::string limb, leg;                             // one for both arms, one for both legs
    std::string below;                                 // in place of legs, or a horse's body behind them
    std::string back;                                  // wings, a quiver, a cloak
    FigureThing right, left;

    /// Returns the look of this name. A name without one always gets the same other look.
    static Ref<FigureLook> Of(std::string_view name);
};

}  // namespace talvenor
