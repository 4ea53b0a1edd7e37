#pragma once

#include <functional>
#include <utility>

#include "model/net/messages/DungeonMessages.h"
#include "net/api/RequestSender.h"

namespace talvenor {

/// Sends what the player does on the dungeon's map, one request at a time. The requests don't say which node
/// they are for, so a second one could apply to the next node.
class DungeonStep {
public:
    static bool IsAwaited() { return ask_.IsAwaited(); }

    template <class... Steps>
    static void Ask(auto question, Steps... steps) {
        ask_.Send(std::move(question), std::move(steps)...);
    }

    /// Tells the server what the player did at the current node. After the answer `done` is called first,
    /// then the reward is shown if there is one. When it is closed, OnCompletedNodeDungeon is sent.
    static void Complete(const DungeonCompletedNodeRequest& request,
                         std::function<void(DungeonCompletedNodeResponse&)> done = {});

private:
    static inline RequestSender ask_;
};

}  // namespace talvenor
