#include "Answers.h"
#include "model/net/messages/AccountMessages.h"

namespace talvenor::backend {

/// Notes which community page the player has opened, for quests that ask for it.
static JoinCommunityResponse Join(StoredPlayer& player, const JoinCommunityRequest& request) {
    player.session["community"] |= 1 << request.type;
    return {};
}

static const Answers answers(Join);

}  // namespace talvenor::backend
