#pragma once

#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class Image;
class Label;

/// The league that a number of tournament points stands for: "Gold 3", with its colour and emblem.
struct League {
    std::string name, picture;
    Color color;

    /// Returns nothing for points that no league covers.
    static std::optional<League> Of(int tournamentPoints);
    /// Shows the league, or changes nothing if there is none. A screen may lack either widget.
    static void Show(int tournamentPoints, const Ref<Label>& label, const Ref<Image>& emblem);
};

}  // namespace talvenor
