#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

/// Other services whose accounts a player can log in with.
ENUM(LoginIdentityProvider, int, GameCenter = 3, GooglePlay = 4, Facebook = 9, OpenIdConnect = 18)

/// A player's public profile at the account service.
struct PlayerProfileModel {
    Text DisplayName;
    DateTime Created;
    uint32_t TotalValueToDateInUSD = 0;
    List<LoginIdentityProvider> LinkedAccounts;
};
/// A player's account, and some of the ways to log in to it.
struct UserAccountInfo {
    Text PlayFabId;
    DateTime Created;
    Text Username;  // only set if the player can log in with an e-mail address
    Text FacebookId, GoogleId;
    bool HasOpenId = false;
    Text CustomId;  // an id with which the player can log in to this account
};
/// What the account service knows about a player, as it is sent at login. For other players some of it is
/// missing.
struct PlayerCombinedInfo {
    std::shared_ptr<PlayerProfileModel> PlayerProfile;
    std::shared_ptr<UserAccountInfo> AccountInfo;
    Map<Text, Text> TitleData;
    Map<Text, Text> UserData, UserReadOnlyData;
    Map<Text, int> UserVirtualCurrency;
    Map<Text, int> PlayerStatistics;
    Items UserInventory;

    /// Reads an answer's InfoResultPayload.
    static PlayerCombinedInfo Read(const nlohmann::ordered_json& answer);
};
struct LoginResult {
    Text PlayFabId, SessionTicket, EntityId, EntityToken;
    std::shared_ptr<PlayerCombinedInfo> InfoResultPayload;
    bool NewlyCreated = false;

    static std::shared_ptr<LoginResult> Read(const nlohmann::ordered_json& answer);
};
/// The error of a failed request. It converts to false if there was no error.
struct PlayFabError {
    static constexpr int AccountNotFound = 1001, AccountBanned = 1002, AccountAlreadyLinked = 1011,
                         LinkedAccountAlreadyClaimed = 1012, NameNotAvailable = 1058, NotAuthenticated = 1074,
                         ServiceUnavailable = 1123, InvalidEmailOrPassword = 1142,
                         LinkedIdentifierAlreadyClaimed = 1184, TooManyTries = 1199;

    /// The key in ErrorDetails for a file that the player can repair himself, if the service runs on his own
    /// machine.
    static constexpr const char* DamagedFile = "DamagedFile";

    int Error = 0;
    Text ErrorMessage;
    Map<Text, List<Text>> ErrorDetails;

    explicit operator bool() const { return Error != 0; }
    /// Returns all that the service said about the error.
    std::string GenerateErrorReport() const;
    /// Reads the error from the answer to a failed request.
    static PlayFabError Read(const nlohmann::ordered_json& answer);
};

}  // namespace talvenor
