#pragma once

#include <string>

#include "engine/describe/Describe.h"
#include "engine/io/Content.h"
#include "ui/UIDialogName.h"

namespace talvenor {

/// Whether there is such a dialog, a class or a design of one. What leads to one that is still to come isn't
/// shown.
inline bool HasScreen(UIDialogName dialog) {
    const std::string name(ToString(dialog));
    return Description::Of(name) || !Content::FileOf("Dialogs/" + name, {".json"}).empty();
}

}  // namespace talvenor
