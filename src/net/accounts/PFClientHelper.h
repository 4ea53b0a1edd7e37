#pragma once

#include <functional>

#include "engine/values/Result.h"
#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

struct PFClientHelper {
    /// Returns the id of the game server that an account plays on, or 0 if there is none yet.
    static int FindServerFromStatistic(const Map<Text, int>& statistics) { return statistics.Get("server"); }
    /// Sets the language in which the account service writes to the player. Does nothing without a login.
    static void UpdateProfileLanguage(const Text& language);
    /// Returns which data a login asks for. Without this list, the service would send only ids and
    /// tickets.
    static nlohmann::ordered_json AllInfoParameters();
    /// Fetches the same data at any time after the login. For other players, that is only the profile and the
    /// statistics.
    static void GetPlayerCombinedInfo(const Text& playFabId,
                                      std::function<void(Result<PlayerCombinedInfo>)> done);
};

}  // namespace talvenor
