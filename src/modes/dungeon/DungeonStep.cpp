#include "modes/dungeon/DungeonStep.h"

#include "engine/core/Messages.h"
#include "foundation/MessageType.h"

namespace talvenor {

void DungeonStep::Complete(const DungeonCompletedNodeRequest& request,
                           std::function<void(DungeonCompletedNodeResponse&)> done) {
    Ask(request, [done = std::move(done)](DungeonCompletedNodeResponse& answer) {
        if (done) done(answer);
        Messages::Send(MessageType::OnCompletedNodeDungeon, answer);
    });
}

/// A new connection answers nothing of what the last one was asked.
void DungeonStep::OnPlayerMeChanged(const Message&) {
    ++sent_;
    lock_.Unlock();
}
const bool DungeonStep::follows_ =
    (Messages::Of(MessageType::OnPlayerMeChanged).Add<&DungeonStep::OnPlayerMeChanged>(), true);

}  // namespace talvenor
