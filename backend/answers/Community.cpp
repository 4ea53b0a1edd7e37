#include "Answers.h"
#include "model/net/messages/AccountMessages.h"

namespace talvenor::backend {

/// Quests will ask where the player has been.
static JoinCommunityResponse Join(StoredPlayer& player, const JoinCommunityRequest& request) {
    player.session["community"] |= 1 << request.type;
    return {};
}

static const Answers answers(Join);

}  // namespace talvenor::backend
