#include "modes/dungeon/DungeonStep.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "items/Claim.h"
#include "model/items/GiftPack.h"
#include "model/modes/DungeonMode.h"
#include "modes/ModeSignals.h"

namespace talvenor {

/// Returns when the player's run ends, which tells it from the next one.
static DateTime EndOfRun() {
    const auto& run = Me().Data.KeyGameMode.DungeonMode;
    return run ? run->sessionTime : DateTime();
}

void DungeonStep::Complete(const DungeonCompletedNodeRequest& request,
                           std::function<void(DungeonCompletedNodeResponse&)> done) {
    Ask(request, [done = std::move(done)](DungeonCompletedNodeResponse& answer) {
        if (done) done(answer);
        // The map only goes on when the player sees it again, unless a new run has begun by then.
        Claim::ShowReward({.rewards = answer.giftPack, .callbacks = [answer, run = EndOfRun()] {
                               if (run == EndOfRun())
                                   Messages::Send(MessageType::OnCompletedNodeDungeon, answer);
                           }});
    });
}

}  // namespace talvenor
