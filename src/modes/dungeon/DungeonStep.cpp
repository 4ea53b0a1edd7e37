#include "modes/dungeon/DungeonStep.h"

#include "engine/core/Messages.h"
#include "items/Claim.h"
#include "model/items/GiftPack.h"
#include "modes/ModeSignals.h"

namespace talvenor {

void DungeonStep::Complete(const DungeonCompletedNodeRequest& request,
                           std::function<void(DungeonCompletedNodeResponse&)> done) {
    Ask(request, [done = std::move(done)](DungeonCompletedNodeResponse& answer) {
        if (done) done(answer);
        // The map only goes on when the player sees it again.
        Claim::ShowReward({.rewards = answer.giftPack, .callbacks = [answer] {
                               Messages::Send(MessageType::OnCompletedNodeDungeon, answer);
                           }});
    });
}

}  // namespace talvenor
