#pragma once

#include "engine/values/List.h"

namespace talvenor {

struct ConfigHeroRecord;

/// The heroes that PopupNewHero presents, one after the other.
struct PopupNewHeroParam {
    List<const ConfigHeroRecord*> configs = kEmpty;
    bool areNew = true;  // false for a hero that the player already had
};

}  // namespace talvenor
