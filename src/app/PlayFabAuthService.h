#pragma once

#include <memory>

#include "app/ClusterAccount.h"
#include "app/PlayFabClient.h"
#include "engine/core/Event.h"
#include "foundation/Singleton.h"

namespace talvenor {

/// What the game server has to create when an account logs in for the first time.
struct CreateParams {
    bool isCreateMaster = false, needRegisterMasterAccount = false, needRegisterNodeAccount = false;
};

/// The player's accounts as this device remembers them, and how the login to one of them went.
class PlayFabAuthService : public Singleton<PlayFabAuthService> {
public:
    Event<void(const std::shared_ptr<LoginResult>&, const std::shared_ptr<CreateParams>&,
               const std::shared_ptr<NodeAccount>&)>
        OnLoginSuccess;
    Event<void(const PlayFabError&)> OnLoginFail;

    void Start();

    const Text& GetMasterId() { return cluster_.MasterId; }
    void SetMasterId(const Text& id);
    /// Null when the master is none of this device's accounts.
    std::shared_ptr<NodeAccount> GetMaster() const {
        return cluster_.Find(&NodeAccount::playFabId, cluster_.MasterId);
    }
    void RemoveLocal();
    /// Whoever knows such an id can log in with it.
    static Text NewCustomId();

    // Which account logs in next. The caller ends the session and goes back to the login.
    void SwitchToMasterAccount(const Text& masterId, const Text& customId);
    void SwitchToNodeAccount(const Text& playFabId, const Text& customId, int server);
    /// To an account that is made by its first login.
    void SwitchToTempNodeAccount(int server);

    ClusterAccount& Cluster() { return cluster_; }

private:
    void Save();

    ClusterAccount cluster_;
};

}  // namespace talvenor
