#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// The player's account on one game server.
struct NodeAccount {
    int serverID = 0;
    Text playFabId, customId;
    int level = 0;
    Text avatar;
};

/// All accounts of a player, one for each game server.
struct ClusterAccount {
    bool isMaster = false;
    Text MasterId;
    List<std::shared_ptr<NodeAccount>> accounts = kEmpty;
    Text startUpPlayFabId;
    bool isLinkedFacebook = false, isLinkedGooglePlay = false, isLinkedAppleId = false;
    bool isLinkedGameCenter = false;

    /// The first account with this id, or null: cluster.Find(&NodeAccount::playFabId, id)
    std::shared_ptr<NodeAccount> Find(Text NodeAccount::*id, const Text& value) const;
};

}  // namespace talvenor
