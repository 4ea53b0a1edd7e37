#pragma once

#include <functional>
#include <utility>

#include "model/net/messages/DungeonMessages.h"
#include "net/api/Asking.h"

namespace talvenor {

/// The way through the dungeon is gone step by step. No request names the node that it is for, so a second
/// one would go on to the next node: while an answer is awaited all screens of the run together send nothing
/// more.
class DungeonStep {
public:
    static bool IsAwaited() { return ask_.IsAwaited(); }

    template <class... Steps>
    static void Ask(auto question, Steps... steps) {
        ask_.Send(std::move(question), std::move(steps)...);
    }

    /// The node ahead is done. `done` comes first; then the screen of the run hears of it.
    static void Complete(const DungeonCompletedNodeRequest& request,
                         std::function<void(DungeonCompletedNodeResponse&)> done = {});

private:
    static inline Asking ask_;
};

}  // namespace talvenor
