#pragma once

#include <string>
#include <string_view>

#include "engine/describe/Asset.h"
#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"

namespace talvenor {

/// An object in a figure's hand.
struct FigureThing {
    std::string picture;
    Vector2 grip{0.5f, 0.5f};  // where the hand is in the picture, from its lower left corner
    float size = 0.3f;         // of the picture; a length as in FigureLook
    float follows = 0;         // how far it turns with the arm: 0 not at all, 1 all the way
};

/// Describes how a figure looks. content/make-pictures writes it to content/generated/Figures/<name>.json.
/// Lengths are fractions of the height of a figure of size 1. `size` scales all of them.
class FigureLook : public Asset {
public:
    Color magic;
    float size = 1;
    float hip = 0.3f, neck = 0.6f;   // above the ground
    Vector2 shoulder{0.1f, -0.07f};  // from the neck; the other one is on the other side
    float arm = 0.22f;               // from the shoulder to the hand
    // Pictures:
    std::string head, headBehind, torso, torsoBehind;  // seen from the front and from behind
    std::string headBlinking;                          // empty for those who never blink
    std::string headBeaten;                            // empty for those who show no sorrow
    std::string limb, leg;                             // for all arms, and for all legs
    std::string below;  // replaces the legs, such as a fish tail; with `leg`, a horse's body
    std::string back;   // wings, a quiver, a cloak
    FigureThing right, left;

    /// Returns the look with this name. If there is none, returns another one, chosen by the name.
    static Ref<FigureLook> Of(std::string_view name);
};

}  // namespace talvenor
