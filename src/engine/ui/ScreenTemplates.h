#pragma once

#include <string>
#include <string_view>

#include "engine/core/Ref.h"

namespace talvenor {

class SceneObject;

/// Where dialogs and other screens come from. A designer's file below content/handmade is a tree of elements.
/// A key with a capital letter is a component:
///
///     {"name": "PopupMarket", "Box": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
///      "PopupMarket": {"offerCount": 3},
///      "children": [{"name": "btnBuy", "position": [0, -40], "Button": {"calls": "OnClickedBuy"}, ...}]}
///
/// The members of a component find their widgets by name. A widget names the operation that it calls,
/// "OnClickedTab(2)" with an argument. The nearest component around it that has this operation runs it.
///
/// Without "children", a dialog's file only changes the plain screen, which is built from the description of
/// its "class", or else of the component with the file's name. src/ui/README.md explains how. A dialog
/// without a file is the plain screen as it is.
class ScreenTemplates {
public:
    /// Returns the template of a path such as "Dialogs/PopupRune", or an empty reference if there is none.
    /// Resources::Load<SceneObject> calls this function, too.
    static Ref<SceneObject> Find(std::string_view path);
    /// Returns the whole tree as a file that a designer can start from, or an empty text if there is none.
    static std::string Dump(std::string_view path);
};

}  // namespace talvenor
