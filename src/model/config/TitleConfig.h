#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// What the servers set for one version of the game: an entry of the title data "CONFIG".
struct TitleConfig {
    Text version;
    bool active = false;
    // Rows of these tables, as JSON; null: their rows stay as they are.
    Text configEvent, configEventLogin;
};

}  // namespace talvenor
