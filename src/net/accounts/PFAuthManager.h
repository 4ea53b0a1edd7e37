#pragma once

#include <functional>
#include <memory>
#include <string>

#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

enum class GameAuthType : int;

/// Logins to the account service, and what an account can be logged in to with. Each login gives a ticket of
/// its own and changes nothing else: the game goes on as the player it was until somebody hands the result to
/// PlayFabClient::LogIn.
struct PFAuthManager {
    using LoggedIn = std::function<void(const std::shared_ptr<LoginResult>&)>;
    using Done = std::function<void()>;
    using Failed = std::function<void(const PlayFabError&)>;

    /// Makes the account when there is none. Title data come with all logins, here only these keys; null for
    /// all.
    static void LoginWithCustomID(const Text& customId, LoggedIn success, Failed error = {},
                                  const List<Text>& titleDataKeys = nullptr);
    /// The same by what the device is known by.
    static void LoginWithAndroidDevice(LoggedIn success, Failed error = {});
    static void LoginWithIOSDevice(LoggedIn success, Failed error = {});
    static void LoginWithEmail(const Text& email, const Text& password, LoggedIn success, Failed error = {});
    /// With what SignInService has answered. Without an account it is AccountNotFound; only Game Center makes
    /// one.
    static void LoginWith(GameAuthType company, const std::string& credential, LoggedIn success,
                          Failed error = {});

    /// Lets the player log in this way, too. What belongs to another account stays there.
    static void Link(GameAuthType company, const std::string& credential, Done success, Failed error = {});
    static void LinkEmailToAcccount(const Text& userName, const Text& email, const Text& password,
                                    Done success, Failed error = {});
    static void AddOrUpdateContactMail(const Text& email);
    /// To the address of the setting "playFab.recoveryEmail", which leads its owner back to the account.
    static void SendAccountRecoveryEmail();
};

}  // namespace talvenor
