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
///
/// If an element doesn't look as expected, one of these steps is the reason:
///
/// 1. GenerateScreen makes an element for each widget that the description names.
/// 2. Arrangement lays them out as the file says in "head", "arrange", "foot" and "over", inside a frame of
///    the theme.
/// 3. "named", "elements" and the other keys of the file change single elements. `./play --dump-template`
///    prints the tree as it is now.
/// 4. Theme::ApplyLooks adds what the looks say and the tree doesn't, and fills in the colours of this part
///    of the game.
/// 5. For Arabic, the tree is mirrored.
class ScreenTemplates {
public:
    /// Returns the template of a path such as "Dialogs/PopupRune", or an empty reference if there is none.
    /// Resources::Load<SceneObject> calls this function, too.
    static Ref<SceneObject> Find(std::string_view path);
    /// Returns the whole tree as a file that a designer can start from, or an empty text if there is none.
    static std::string Dump(std::string_view path);
};

}  // namespace talvenor
