#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// A learnt skill of the elder tree.
struct SkillTreeInfo {
    Text id;
    Text type;  // "stats" for those that can be learnt several times
    int currentStack = 0;
};

}  // namespace talvenor
