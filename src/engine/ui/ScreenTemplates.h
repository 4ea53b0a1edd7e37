#pragma once

#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace talvenor {

class SceneObject;

/// Where dialogs and other screens come from. A designer's file is a tree of elements:
///
///     {"name": "PopupShop",
///      "components": {"PopupShop": {"offerCount": 3}},
///      "box": {"anchors": [0, 0, 1, 1]},
///      "children": [{"name": "btnBuy", "components": {"Button": {"calls": "OnClickedBuy"}}, ...}]}
///
/// A component's references find their widgets by the names of the members. Without "children" the file only
/// changes the plain screen that is built from the class's description: its own keys those of the root,
/// "elements" those of the elements it names. Without a file the plain screen stands as it is.
class ScreenTemplates {
public:
    /// The template of a path below content/, such as "Dialogs/PopupShop", to make copies of. Empty when
    /// there is neither a file nor a component of the name.
    static Ref<SceneObject> Find(std::string_view path);
    /// The whole tree as a file for the designer to start from; empty when there is none.
    static std::string Dump(std::string_view path);
};

}  // namespace talvenor
