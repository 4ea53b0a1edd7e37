#pragma once

#include <functional>
#include <memory>

#include "data/ItemInstance.h"
#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Result.h"
#include "engine/values/Text.h"

namespace talvenor {

struct CatalogItem;
struct PlayerNews;

/// Ways to log in.
ENUM(LoginIdentityProvider, int, GameCenter = 3, GooglePlay = 4, Facebook = 9, OpenIdConnect = 18)

/// Who somebody is, as the account service tells everybody.
struct PlayerProfileModel {
    Text DisplayName;
    DateTime Created;
    uint32_t TotalValueToDateInUSD = 0;
    List<LoginIdentityProvider> LinkedAccounts;
};
/// What it tells the player alone.
struct UserAccountInfo {
    Text PlayFabId;
    DateTime Created;
    Text Username;  // with an e-mail address
    Text FacebookId, GoogleId;
    bool HasOpenId = false;
};
/// What the account service keeps about a player and hands out at login.
struct PlayerCombinedInfo {
    std::shared_ptr<PlayerProfileModel> PlayerProfile;
    std::shared_ptr<UserAccountInfo> AccountInfo;
    Map<Text, Text> TitleData;
    Map<Text, Text> UserData, UserReadOnlyData;
    Map<Text, int> UserVirtualCurrency;
    Map<Text, int> PlayerStatistics;
    Items UserInventory;
};
struct LoginResult {
    Text PlayFabId, SessionTicket, EntityId;
    std::shared_ptr<PlayerCombinedInfo> InfoResultPayload;
};
struct PlayFabError {
    static constexpr int AccountNotFound = 1001, AccountBanned = 1002, ServiceUnavailable = 1123;

    int Error = 0;
    Map<Text, List<Text>> ErrorDetails;
};

/// What the game asks of the account service. All answers come on the main thread.
class PlayFabClient {
public:
    virtual ~PlayFabClient() = default;

    /// Loads the stored accounts and logs in; PlayFabAuthService tells how it went.
    virtual void StartLogin() = 0;
    virtual bool IsLoggedIn() const { return false; }
    /// The next request needs a new login.
    virtual void ForgetCredentials() {}
    virtual void GetPlayerCombinedInfo(const Text& playFabId,
                                       std::function<void(Result<PlayerCombinedInfo>)> done) = 0;
    virtual void GetTitleData(const List<Text>& keys, std::function<void(const Map<Text, Text>&)> done) = 0;
    virtual void GetPlayerPublicData(const Text& playFabId, const List<Text>& keys,
                                     std::function<void(const Map<Text, Text>&)> done) = 0;
    /// Keeps texts of the player's own under their keys.
    virtual void UpdateUserData(const Map<Text, Text>& /*documents*/) {}
    virtual void GetCatalogItems(std::function<void(const List<CatalogItem>&)> /*done*/) {}
    virtual void GetTitleNews(std::function<void(const List<PlayerNews>&)> /*done*/) {}

    /// Set by whoever talks to the service.
    static inline PlayFabClient* Instance = nullptr;
};

}  // namespace talvenor
