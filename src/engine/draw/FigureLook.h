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
    float follows = 0;  // how much of the arm's turning it does; while that rests it is as in the picture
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
    std::string head, headBehind, torso, torsoBehind;  // from both sides
    std::string limb, leg;                             // the arms are alike, and so are the legs
    std::string below;                                 // in place of legs, or a horse's body behind them
    std::string back;                                  // wings, a quiver, a cloak
    FigureThing right, left;

    /// Somebody without a look of his own takes that of somebody else, always the same.
    static Ref<FigureLook> Of(std::string_view name);
};

}  // namespace talvenor
