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
    /// Accounts that others have taken the place of: a list of clusters. Only their logins lead back to them.
    static constexpr std::string_view PREFS_REPLACED_KEY = "replacedTokens";

    Event<void(const std::shared_ptr<LoginResult>&, const std::shared_ptr<CreateParams>&,
               const std::shared_ptr<NodeAccount>&)>
        OnLoginSuccess;
    Event<void(const PlayFabError&)> OnLoginFail;

    /// Logs in to the account that was chosen last; a new player gets one.
    void Start();
    /// To the account that is the device's own. With `create` a new one may be made.
    void LoginWithAndroidDevice(const std::shared_ptr<CreateParams>& create);
    void LoginWithIOSDevice(const std::shared_ptr<CreateParams>& create);

    const Text& GetMasterId() const { return cluster_.MasterId; }
    void SetMasterId(const Text& id);
    /// Null when the master is none of this device's accounts.
    std::shared_ptr<NodeAccount> GetMaster() const { return cluster_.FindAccountByPlayerId(GetMasterId()); }
    bool IsContainsAccount(int server) const { return cluster_.FindAccountByServerId(server) != nullptr; }
    /// The next login begins with a new account.
    void RemoveLocal();
    /// The game server doesn't take the account that was chosen last. Back to another one, the master if it
    /// is here; without any the next login makes a new one.
    void LeaveRefusedAccount();

    // Which account logs in next. The caller goes back to the login.
    void SwitchToMasterAccount(const Text& masterId, const Text& customId);
    void SwitchToNodeAccount(const Text& playFabId, const Text& customId, int server);
    /// To the one that the player has there.
    void SwitchToNodeAccount(int server);
    /// To an account that is made by its first login. The game server may have said by which id.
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
    int logins_ = 0;  // asked for so far
};

}  // namespace talvenor
