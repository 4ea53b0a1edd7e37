#include "app/PlayFabAuthService.h"

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"

namespace talvenor {

void PlayFabAuthService::Start() {
    cluster_ = {};
    if (std::string stored = Preferences::GetText("tokens"); !stored.empty()) {
        auto cluster = FromJson<ClusterAccount>(stored);
        if (cluster)
            cluster_ = std::move(*cluster);
        else
            LogError("The stored accounts can't be read");
    }
    if (PlayFabClient::Instance)
        PlayFabClient::Instance->StartLogin();
    else
        LogError("There is no account service to log in to");
}

void PlayFabAuthService::SetMasterId(const Text& id) {
    cluster_.MasterId = id;
    Save();
}

std::shared_ptr<NodeAccount> PlayFabAuthService::GetMaster() const {
    for (const auto& account : cluster_.accounts)
        if (account && account->playFabId == cluster_.MasterId) return account;
    return nullptr;
}

void PlayFabAuthService::RemoveLocal() {
    Preferences::Remove("tokens");
    Preferences::Save();
}

void PlayFabAuthService::SwitchToMasterAccount(const Text& masterId, const Text& customId) {
    NodeAccount master;
    master.playFabId = masterId;
    master.customId = customId;
    cluster_.MasterId = cluster_.startUpPlayFabId = masterId;
    cluster_.accounts = {std::make_shared<NodeAccount>(master)};
    Save();
}

void PlayFabAuthService::Save() {
    Preferences::SetText("tokens", ToJson(cluster_));
    Preferences::Save();
}

}  // namespace talvenor
