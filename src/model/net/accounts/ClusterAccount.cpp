#include "model/net/accounts/ClusterAccount.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(NodeAccount,
         Member<&Self::serverID>(0, "0"),
         Member<&Self::playFabId>(1, "1"),
         Member<&Self::customId>(2, "2"),
         Member<&Self::level>(3, "3"),
         Member<&Self::avatar>(4, "4"));
DESCRIBE(ClusterAccount,
         Member<&Self::isMaster>(0, "0"),
         Member<&Self::MasterId>(1, "1"),
         Member<&Self::accounts>(2, "2"),
         Member<&Self::startUpPlayFabId>(3, "3"),
         Member<&Self::isLinkedFacebook>(4, "4"),
         Member<&Self::isLinkedGooglePlay>(5, "5"),
         Member<&Self::isLinkedAppleId>(6, "6"),
         Member<&Self::isLinkedGameCenter>(7, "7"));

template <class Value>
static std::shared_ptr<NodeAccount> Find(const ClusterAccount& cluster, Value NodeAccount::*member,
                                         const Value& value) {
    for (const auto& account : cluster.accounts)
        if (account && (*account).*member == value) return account;
    return nullptr;
}

std::shared_ptr<NodeAccount> ClusterAccount::FindAccountByServerId(int server) const {
    return Find(*this, &NodeAccount::serverID, server);
}
std::shared_ptr<NodeAccount> ClusterAccount::FindAccountByPlayerId(const Text& playFabId) const {
    return Find(*this, &NodeAccount::playFabId, playFabId);
}
std::shared_ptr<NodeAccount> ClusterAccount::FindAccountByCustomId(const Text& customId) const {
    return Find(*this, &NodeAccount::customId, customId);
}

}  // namespace talvenor
