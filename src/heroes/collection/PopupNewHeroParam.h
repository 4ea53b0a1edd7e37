#pragma once

#include "engine/values/List.h"

namespace talvenor {

struct ConfigHeroRecord;

/// The heroes that PopupNewHero presents, one after the other.
struct PopupNewHeroParam {
    List<const ConfigHeroRecord*> configs = kEmpty;
    bool areNew = true;  // shows the greeting "New Hero!"
};

}  // namespace talvenor
