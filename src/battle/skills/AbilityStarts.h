#pragma once

#include "engine/core/Event.h"

namespace talvenor {

class AbilityController;
class BaseAbility;

/// Tells of every ability that a battle starts, just before it is entered and just after: for whoever changes
/// what the skills of a unit do without being part of them.
struct AbilityStarts {
    inline static Event<void(AbilityController&, BaseAbility&)> Before, After;
};

}  // namespace talvenor
