#include "app/ClusterAccount.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(NodeAccount, Member<&NodeAccount::serverID>(0, "0"), Member<&NodeAccount::playFabId>(1, "1"),
         Member<&NodeAccount::customId>(2, "2"), Member<&NodeAccount::level>(3, "3"),
         Member<&NodeAccount::avatar>(4, "4"));
DESCRIBE(ClusterAccount, Member<&ClusterAccount::isMaster>(0, "0"), Member<&ClusterAccount::MasterId>(1, "1"),
         Member<&ClusterAccount::accounts>(2, "2"), Member<&ClusterAccount::startUpPlayFabId>(3, "3"),
         Member<&ClusterAccount::isLinkedFacebook>(4, "4"),
         Member<&ClusterAccount::isLinkedGooglePlay>(5, "5"),
         Member<&ClusterAccount::isLinkedAppleId>(6, "6"),
         Member<&ClusterAccount::isLinkedGameCenter>(7, "7"));

std::shared_ptr<NodeAccount> ClusterAccount::Find(Text NodeAccount::*id, const Text& value) const {
    for (const auto& account : accounts)
        if (account && (*account).*id == value) return account;
    return nullptr;
}

}  // namespace talvenor
