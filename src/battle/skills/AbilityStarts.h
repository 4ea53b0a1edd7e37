#pragma once

#include "engine/core/Event.h"

namespace talvenor {

class AbilityController;
class BaseAbility;

/// Events that are raised just before and just after any ability of a battle starts. They are for code that
/// changes what a unit's skills do without being part of them.
struct AbilityStarts {
    inline static Event<void(AbilityController&, BaseAbility&)> Before, After;
};

}  // namespace talvenor
