#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// The player's account on one game server.
struct NodeAccount {
    int serverID = 0;  // 0: not known yet
    Text playFabId, customId;
    int level = 0;
    Text avatar;

    /// Returns whether the account doesn't exist yet. Logging in to it creates it.
    bool IsTempAccount() const { return !playFabId.empty() && playFabId == customId; }
};

/// The player's accounts on the game servers. Some may be missing.
struct ClusterAccount {
    bool isMaster = false;
    Text MasterId;
    List<std::shared_ptr<NodeAccount>> accounts = kEmpty;
    Text startUpPlayFabId;
    bool isLinkedFacebook = false, isLinkedGooglePlay = false, isLinkedAppleId = false;
    bool isLinkedGameCenter = false;

    // These use the first match. If there is none, they return null or false.

    std::shared_ptr<NodeAccount> GetStartUpAccount() const { return FindAccountByPlayerId(startUpPlayFabId); }
    std::shared_ptr<NodeAccount> FindAccountByServerId(int server) const;
    std::shared_ptr<NodeAccount> FindAccountByPlayerId(const Text& playFabId) const;
    std::shared_ptr<NodeAccount> FindAccountByCustomId(const Text& customId) const;
    bool ContainsNode(const Text& playFabId) const { return FindAccountByPlayerId(playFabId) != nullptr; }
};

}  // namespace talvenor
