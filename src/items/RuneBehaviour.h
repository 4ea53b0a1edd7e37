#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

/// What a rune does for its hero during a battle.
class RuneBehaviour : public Object {
public:
    Ref<BaseCharacter> Target;
    float value = 0;

    /// The battle begins, and its hero is known.
    virtual void OnInit() = 0;
    /// Takes back all it did: its unit is going.
    virtual void Destroy() = 0;
};

}  // namespace talvenor
