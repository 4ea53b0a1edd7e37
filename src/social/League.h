#pragma once

#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class Image;
class Label;

/// What a number of tournament points is called: "Gold 3", with its colour and its emblem.
struct League {
    std::string name, picture;
    Color color;

    /// Nothing for a number that the tournament doesn't know.
    static std::optional<League> Of(int tournamentPoints);
    /// Leaves both as they are then. A screen may lack either.
    static void Show(int tournamentPoints, const Ref<Label>& label, const Ref<Image>& emblem);
};

}  // namespace talvenor
