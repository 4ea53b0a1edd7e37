#include "app/PlayFabAuthService.h"

#include <fmt/core.h>

#include <random>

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
    if (PlayFabClient::Instance) return PlayFabClient::Instance->StartLogin();
    LogError("There is no account service to log in to");
    OnLoginFail(PlayFabError{.Error = PlayFabError::ServiceUnavailable});
}

void PlayFabAuthService::SetMasterId(const Text& id) {
    cluster_.MasterId = id;
    Save();
}

// "01234567-89ab-4cde-8f01-23456789abcd": whoever knows it can log in with it.
Text PlayFabAuthService::NewCustomId() {
    std::random_device random;
    uint64_t high = uint64_t{random()} << 32 | random(), low = uint64_t{random()} << 32 | random();
    high = (high & ~0xF000ull) | 0x4000;
    low = (low & ~(3ull << 62)) | 2ull << 62;
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", high >> 32, high >> 16 & 0xFFFF, high & 0xFFFF,
                       low >> 48, low & 0xFFFF'FFFF'FFFF);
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

void PlayFabAuthService::SwitchToNodeAccount(const Text& playFabId, const Text& customId, int server) {
    auto account = cluster_.Find(&NodeAccount::playFabId, playFabId);
    if (!account) cluster_.accounts.push_back(account = std::make_shared<NodeAccount>());
    *account = {.serverID = server, .playFabId = playFabId, .customId = customId};
    cluster_.startUpPlayFabId = playFabId;
    Save();
}

void PlayFabAuthService::SwitchToTempNodeAccount(int server) {
    const Text id = std::to_string(server) + "-" + NewCustomId();
    SwitchToNodeAccount(id, id, server);
}

void PlayFabAuthService::Save() {
    Preferences::SetText("tokens", ToJson(cluster_));
    Preferences::Save();
}

}  // namespace talvenor
