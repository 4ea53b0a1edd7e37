#pragma once

#include <functional>

#include "engine/values/Result.h"
#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {

struct PFClientHelper {
    /// The game server that an account plays on; 0 when there is none yet.
    static int FindServerFromStatistic(const Map<Text, int>& statistics) { return statistics.Get("server"); }
    /// The language of what the account service writes to the player. Does nothing before a login.
    static void UpdateProfileLanguage(const Text& language);
    /// What a login is to bring beside the ticket: the service tells only what it is asked for.
    static nlohmann::ordered_json EverythingOfThePlayer();
    /// The same for the player at any time. Of others the service tells the profile and statistics alone.
    static void GetPlayerCombinedInfo(const Text& playFabId,
                                      std::function<void(Result<PlayerCombinedInfo>)> done);
};

}  // namespace talvenor
