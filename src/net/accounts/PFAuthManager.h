#pragma once

#include <functional>
#include <memory>
#include <string>

#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

enum class GameAuthType : int;

/// Logs in to the account service, and adds further ways to log in to an account. A login only returns a
/// ticket: the game goes on as the same player until the result is passed to PlayFabClient::LogIn.
struct PFAuthManager {
    using LoggedIn = std::function<void(const std::shared_ptr<LoginResult>&)>;
    using Done = std::function<void()>;
    using Failed = std::function<void(const PlayFabError&)>;

    /// Creates the account if there is none. The answer includes title data: only these keys, or all for
    /// null.
    static void LoginWithCustomID(const Text& customId, LoggedIn success, Failed error = {},
                                  const List<Text>& titleDataKeys = nullptr);
    /// The same by the device's id.
    static void LoginWithAndroidDevice(LoggedIn success, Failed error = {});
    static void LoginWithIOSDevice(LoggedIn success, Failed error = {});
    static void LoginWithEmail(const Text& email, const Text& password, LoggedIn success, Failed error = {});
    /// `credential` is the answer of SignInService. Without an account the error is AccountNotFound; only
    /// Game Center creates one.
    static void LoginWith(GameAuthType company, const std::string& credential, LoggedIn success,
                          Failed error = {});

    /// Lets the player log in this way, too. Fails for a login that belongs to another account.
    static void Link(GameAuthType company, const std::string& credential, Done success, Failed error = {});
    static void LinkEmailToAcccount(const Text& userName, const Text& email, const Text& password,
                                    Done success, Failed error = {});
    static void AddOrUpdateContactMail(const Text& email);
    /// Sends a mail for recovering the account to the address in the setting "playFab.recoveryEmail".
    static void SendAccountRecoveryEmail();
};

}  // namespace talvenor
