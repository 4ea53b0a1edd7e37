#include "Answers.h"
#include "model/net/messages/AccountMessages.h"

namespace talvenor::backend {

static const SavedKey kOpened("community");

/// Notes which community page the player has opened, for quests that ask for it.
static JoinCommunityResponse Join(StoredPlayer& player, const JoinCommunityRequest& request) {
    player.session[kOpened] |= 1 << request.type;
    return {};
}

static const Answers answers(Join);

}  // namespace talvenor::backend
