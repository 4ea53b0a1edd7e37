#pragma once

#include <functional>
#include <utility>

#include "model/net/messages/DungeonMessages.h"
#include "net/api/RequestSender.h"

namespace talvenor {

/// Sends the requests that take a dungeon run further, one at a time. None of them names its node, so a
/// second one would already apply to the next node.
class DungeonStep {
public:
    static bool IsAwaited() { return ask_.IsAwaited(); }

    template <class... Steps>
    static void Ask(auto question, Steps... steps) {
        ask_.Send(std::move(question), std::move(steps)...);
    }

    /// Tells the server what the player did at the current node. After the answer `done` is called first,
    /// then OnCompletedNodeDungeon is sent.
    static void Complete(const DungeonCompletedNodeRequest& request,
                         std::function<void(DungeonCompletedNodeResponse&)> done = {});

private:
    static inline RequestSender ask_;
};

}  // namespace talvenor
