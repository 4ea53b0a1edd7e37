#pragma once

namespace talvenor {

/// What a rune does for its hero during a battle.
class RuneBehaviour {
public:
    virtual ~RuneBehaviour() = default;
    /// Takes back all it did: its unit is going.
    virtual void Destroy() = 0;
};

}  // namespace talvenor
