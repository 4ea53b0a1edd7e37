#pragma once

#include "engine/describe/Describe.h"
#include "ui/UIDialogName.h"

namespace talvenor {

/// Whether there is such a dialog. What leads to one that is still to come isn't shown.
inline bool HasScreen(UIDialogName dialog) { return Description::Of(ToString(dialog)); }

}  // namespace talvenor
