#pragma once

#include "engine/values/List.h"

namespace talvenor {

struct ConfigHeroRecord;

/// Whom the dialog of new heroes presents, one after the other.
struct PopupNewHeroParam {
    List<const ConfigHeroRecord*> configs = kEmpty;
    bool areNew = true;  // the player may also look at one whom he had already
};

}  // namespace talvenor
