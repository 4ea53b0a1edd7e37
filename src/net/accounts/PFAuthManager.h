#pragma once

#include <functional>
#include <memory>
#include <string>

#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

enum class GameAuthType : int;

/// Logs in to the account service, and adds further ways to log in to an account. After a login, the game
/// goes on as the same player until the result is passed to PlayFabClient::LogIn.
struct PFAuthManager {
    using LoggedIn = std::function<void(const std::shared_ptr<LoginResult>&)>;
    using Done = std::function<void()>;
    using Failed = std::function<void(const PlayFabError&)>;

    /// Logs in, and creates the account if there is none. The answer includes the title data with these keys,
    /// or all title data if `titleDataKeys` is null.
    static void LoginWithCustomID(const Text& customId, LoggedIn success, Failed error = {},
                                  const List<Text>& titleDataKeys = nullptr);
    /// Logs in with the device's id, and creates the account if there is none.
    static void LoginWithAndroidDevice(LoggedIn success, Failed error = {});
    static void LoginWithIOSDevice(LoggedIn success, Failed error = {});
    static void LoginWithEmail(const Text& email, const Text& password, LoggedIn success, Failed error = {});
    /// Logs in with the credential that SignInService returned. If no account has this credential, Game
    /// Center logins create one, and the others fail with AccountNotFound.
    static void LoginWith(GameAuthType company, const std::string& credential, LoggedIn success,
                          Failed error = {});

    /// Lets the player log in to the current account through this company, too. Fails if the credential
    /// already belongs to another account, or if the current one is linked to this company already. With
    /// `isForced`, the second reason doesn't count.
    static void Link(GameAuthType company, const std::string& credential, Done success, Failed error = {},
                     bool isForced = false);
    static void LinkEmailToAcccount(const Text& userName, const Text& email, const Text& password,
                                    Done success, Failed error = {});
    static void AddOrUpdateContactMail(const Text& email);
    /// Sends a mail for recovering the account to the address in the setting "playFab.recoveryEmail".
    static void SendAccountRecoveryEmail();
};

}  // namespace talvenor
