#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "foundation/Singleton.h"
#include "model/net/accounts/ClusterAccount.h"
#include "model/net/accounts/PlayFabRecords.h"
#include "net/accounts/PFAuthManager.h"

namespace talvenor {

/// What the game server has to create when an account logs in for the first time.
struct CreateParams {
    bool isCreateMaster = false, needRegisterMasterAccount = false, needRegisterNodeAccount = false;
};

/// The player's accounts as this device remembers them, and the login to one of them.
class PlayFabAuthService : public Singleton<PlayFabAuthService> {
public:
    static constexpr std::string_view PREFS_TOKEN_KEY = "tokens";
    /// Accounts that were replaced on this device, as a JSON list of ClusterAccount. Without the ids in it
    /// they can't be found again.
    static constexpr std::string_view PREFS_REPLACED_KEY = "replacedTokens";

    Event<void(const std::shared_ptr<LoginResult>&, const std::shared_ptr<CreateParams>&,
               const std::shared_ptr<NodeAccount>&)>
        OnLoginSuccess;
    Event<void(const PlayFabError&)> OnLoginFail;

    /// Logs in to the account that was chosen last; a new player gets one.
    void Start();
    /// These log in to the account of this device's id. With `create` a new one may be created.
    void LoginWithAndroidDevice(const std::shared_ptr<CreateParams>& create);
    void LoginWithIOSDevice(const std::shared_ptr<CreateParams>& create);

    const Text& GetMasterId() const { return cluster_.MasterId; }
    void SetMasterId(const Text& id);
    /// Null when this device doesn't know the master account.
    std::shared_ptr<NodeAccount> GetMaster() const { return cluster_.FindAccountByPlayerId(GetMasterId()); }
    bool IsContainsAccount(int server) const { return cluster_.FindAccountByServerId(server) != nullptr; }
    /// Forgets the accounts, so the next login creates a new one.
    void RemoveLocal();
    /// For an account that the game server refuses: goes back to another one, the master if possible. If
    /// there is none, the next login creates a new account.
    void LeaveRefusedAccount();

    // These choose the account for the next login. The caller has to go back to the login.
    void SwitchToMasterAccount(const Text& masterId, const Text& customId);
    void SwitchToNodeAccount(const Text& playFabId, const Text& customId, int server);
    /// Switches to the player's account on that server.
    void SwitchToNodeAccount(int server);
    /// Switches to an account that its first login will create. `customId` is the game server's id for it;
    /// empty for a new id.
    void SwitchToTempNodeAccount(int server, const Text& customId);

    const ClusterAccount& Cluster() const { return cluster_; }

private:
    void LoadFromLocal();
    void SaveToLocal();
    void KeepReplaced() const;
    void LoginFromCacheOrAutoSignUp();
    void LoginWithCustomID(const Text& customId, const std::shared_ptr<CreateParams>& create);
    using Login = std::function<void(PFAuthManager::LoggedIn, PFAuthManager::Failed)>;
    void LoginBy(const Login& login, const Text& customId, const std::shared_ptr<CreateParams>& create);
    void OnLoginSuccessHandler(const std::shared_ptr<LoginResult>& result, const Text& customId,
                               std::shared_ptr<CreateParams> create);

    ClusterAccount cluster_;
    int logins_ = 0;  // how many were started; only the last one counts
};

}  // namespace talvenor
