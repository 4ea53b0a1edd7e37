#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

class AIController;
class GameManager;

/// Before a fight begins, assassins leap to victims on the other side.
struct AssassinJumps {
    using Units = std::vector<Ref<AIController>>;

    static void Start(GameManager& battle);
    /// Starts the jumps in the sandbox, where assassins leap far away and then look for a target.
    static void StartInSandbox(GameManager& battle);
    /// Finds a victim, which is never another assassin. Returns null if there is none.
    static Ref<AIController> FindFatherBasedOnYXxis(const Ref<AIController>& assassin, const Units& excluded);
};

}  // namespace talvenor
