#pragma once

#include <functional>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

#include "engine/math/Vector.h"

namespace talvenor {

/// How the game looks, sounds and moves: content/handmade/Dialogs/Theme.json names its colours, the looks of
/// its elements, and the frames that plain screens stand in.
///
/// An element of a screen asks for a look, and its own values come on top of that; "$gold" is a colour:
///
///     {"name": "btnBuy", "look": "mainButton", "Image": {"rimColor": "$gold"}}
class Theme {
public:
    using Json = nlohmann::ordered_json;

    /// Returns a colour by its name, such as it is in a part of the game, or white if there is none.
    static Color ColorOf(std::string_view name, std::string_view place = "");

    /// Returns the part of the game that a screen belongs to, such as "dungeon"; "camp" if it has none.
    static std::string PlaceOf(std::string_view screen);

    /// Returns the frame around a plain screen by its name, such as "card" or "page". A frame may name
    /// another one that it changes. Returns null if there is none.
    static Json Frame(std::string_view name);

    /// Merges the looks that a tree asks for into its elements, whose own values override them. Looks that
    /// begin with a capital come from `widgets`: what a component looks like wherever it appears.
    static void ApplyLooks(Json& tree, const std::function<Json(std::string_view look)>& widgets);

    /// Lays values over others: objects are merged, null takes a value away, and all else is replaced. New
    /// children are added to those that are there, or laid over the one of their name.
    static void Merge(Json& below, Json values);
};

}  // namespace talvenor
