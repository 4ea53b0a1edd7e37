#pragma once

#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

class AIController;
class GameManager;

/// Before a fight begins, each assassin leaps over the front line to a victim of the other side. Only so many
/// choose the same one.
struct AssassinJumps {
    using Units = std::vector<Ref<AIController>>;

    static void Start(GameManager& battle);
    /// In the sandbox any assassin leaps far away, and goes on to look for a target of its own.
    static void StartInSandbox(GameManager& battle);
    /// From the back row if there is anybody, and never another assassin. Null when all are excluded.
    static Ref<AIController> FindFatherBasedOnYXxis(const Ref<AIController>& assassin, const Units& excluded);
};

}  // namespace talvenor
