#include "model/net/accounts/ClusterAccount.h"

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"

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

std::shared_ptr<NodeAccount> ClusterAccount::FindAccountByServerId(int server) const {
    return FindBy(accounts, &NodeAccount::serverID, server);
}
std::shared_ptr<NodeAccount> ClusterAccount::FindAccountByPlayerId(const Text& playFabId) const {
    return FindBy(accounts, &NodeAccount::playFabId, playFabId);
}
std::shared_ptr<NodeAccount> ClusterAccount::FindAccountByCustomId(const Text& customId) const {
    return FindBy(accounts, &NodeAccount::customId, customId);
}

}  // namespace talvenor
