#include "modes/dungeon/DungeonStep.h"

#include "engine/core/Messages.h"
#include "modes/ModeSignals.h"

namespace talvenor {

void DungeonStep::Complete(const DungeonCompletedNodeRequest& request,
                           std::function<void(DungeonCompletedNodeResponse&)> done) {
    Ask(request, [done = std::move(done)](DungeonCompletedNodeResponse& answer) {
        if (done) done(answer);
        Messages::Send(MessageType::OnCompletedNodeDungeon, answer);
    });
}

}  // namespace talvenor
