#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

class AIController;
class GameManager;

/// Before a fight begins, each assassin leaps over the front line to a victim of the other side. Only a
/// limited number of them choose the same one.
struct AssassinJumps {
    using Units = std::vector<Ref<AIController>>;

    static void Start(GameManager& battle);
    /// Starts the jumps in the sandbox, where every assassin leaps far away and then looks for a target.
    static void StartInSandbox(GameManager& battle);
    /// Finds a victim: from the back row if possible, and never another assassin. Returns null if all units
    /// are excluded.
    static Ref<AIController> FindFatherBasedOnYXxis(const Ref<AIController>& assassin, const Units& excluded);
};

}  // namespace talvenor
