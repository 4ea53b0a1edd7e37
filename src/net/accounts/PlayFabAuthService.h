#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "foundation/Singleton.h"
#include "model/net/accounts/ClusterAccount.h"
#include "model/net/accounts/PlayFabRecords.h"
#include "net/accounts/PFAuthManager.h"

namespace talvenor {

/// What has to be created at a login.
struct CreateParams {
    bool isCreateMaster = false, needRegisterMasterAccount = false, needRegisterNodeAccount = false;
};

/// The player's accounts as this device remembers them, and the login to one of them.
class PlayFabAuthService : public Singleton<PlayFabAuthService> {
public:
    static constexpr std::string_view PREFS_TOKEN_KEY = "tokens";
    /// The key of the preference that keeps the accounts replaced on this device, as a JSON list of
    /// ClusterAccount, so that they can be found again.
    static constexpr std::string_view PREFS_REPLACED_KEY = "replacedTokens";

    Event<void(const std::shared_ptr<LoginResult>&, const std::shared_ptr<CreateParams>&,
               const std::shared_ptr<NodeAccount>&)>
        OnLoginSuccess;
    Event<void(const PlayFabError&)> OnLoginFail;

    /// Logs in to the account that was chosen last, or creates one for a new player.
    void Start();
    /// These log in with this device's id. If `create` is null, the login fails unless the account already
    /// exists.
    void LoginWithAndroidDevice(const std::shared_ptr<CreateParams>& create);
    void LoginWithIOSDevice(const std::shared_ptr<CreateParams>& create);

    const Text& GetMasterId() const { return cluster_.MasterId; }
    void SetMasterId(const Text& id);
    /// Returns null if this device doesn't know the master account.
    std::shared_ptr<NodeAccount> GetMaster() const { return cluster_.FindAccountByPlayerId(GetMasterId()); }
    bool IsContainsAccount(int server) const { return cluster_.FindAccountByServerId(server) != nullptr; }
    /// Makes the next login like the first one after an installation.
    void RemoveLocal();
    /// Goes back to another account, if possible the master, because the game server refuses the current one.
    /// If there is no other, it calls RemoveLocal.
    void LeaveRefusedAccount();

    // These choose the account for the next login. The caller has to go back to the login.
    void SwitchToMasterAccount(const Text& masterId, const Text& customId);
    void SwitchToNodeAccount(const Text& playFabId, const Text& customId, int server);
    /// Switches to the player's account on that server.
    void SwitchToNodeAccount(int server);
    /// Switches to a new account, which its first login will create. `customId` is the id that the game
    /// server has chosen for it; if empty, a new id is made.
    void SwitchToTempNodeAccount(int server, const Text& customId);

    const ClusterAccount& Cluster() const { return cluster_; }

private:
    void LoadFromLocal();
    void SaveToLocal();
    void SaveReplacedAccounts() const;
    void LoginFromCacheOrAutoSignUp();
    void LoginWithCustomID(const Text& customId, const std::shared_ptr<CreateParams>& create);
    using Login = std::function<void(PFAuthManager::LoggedIn, PFAuthManager::Failed)>;
    void LoginBy(const Login& login, const Text& customId, const std::shared_ptr<CreateParams>& create);
    void OnLoginSuccessHandler(const std::shared_ptr<LoginResult>& result, const Text& customId,
                               std::shared_ptr<CreateParams> create);

    ClusterAccount cluster_;
    int logins_ = 0;  // counts the logins, because only the last one's answer matters
};

}  // namespace talvenor
