#include "app/ClusterAccount.h"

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

std::shared_ptr<NodeAccount> ClusterAccount::Find(Text NodeAccount::*id, const Text& value) const {
    for (const auto& account : accounts)
        if (account && (*account).*id == value) return account;
    return nullptr;
}

}  // namespace talvenor
