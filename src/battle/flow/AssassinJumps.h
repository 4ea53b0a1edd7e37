#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

class AIController;
class GameManager;

/// Before a fight begins, assassins leap over the front line to victims of the other side. Only a limited
/// number of them choose the same victim.
struct AssassinJumps {
    using Units = std::vector<Ref<AIController>>;

    static void Start(GameManager& battle);
    /// Starts the jumps in the sandbox, where every assassin leaps far away and then looks for a target.
    static void StartInSandbox(GameManager& battle);
    /// Finds a victim: from the back row if possible, and never another assassin. Returns null if there is
    /// none.
    static Ref<AIController> FindFatherBasedOnYXxis(const Ref<AIController>& assassin, const Units& excluded);
};

}  // namespace talvenor
