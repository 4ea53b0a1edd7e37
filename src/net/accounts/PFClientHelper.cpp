#include "net/accounts/PFClientHelper.h"

#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

using playfab::Json;

void PFClientHelper::UpdateProfileLanguage(const Text& language) {
    if (PlayFabClient::IsLoggedIn())
        PlayFabClient::AskAsEntity("Profile/SetProfileLanguage", {{"Language", language}});
}

static Json Wanted(std::initializer_list<const char*> parts) {
    Json wanted = {{"ProfileConstraints",
                    {{"ShowDisplayName", true}, {"ShowLocations", true}, {"ShowStatistics", true}}}};
    for (const char* part : parts) wanted[part] = true;
    return wanted;
}

Json PFClientHelper::AllInfoParameters() {
    return Wanted({"GetUserVirtualCurrency", "GetPlayerProfile", "GetPlayerStatistics", "GetTitleData",
                   "GetUserAccountInfo", "GetUserInventory", "GetUserReadOnlyData", "GetUserData"});
}

void PFClientHelper::GetPlayerCombinedInfo(const Text& playFabId,
                                           std::function<void(Result<PlayerCombinedInfo>)> done) {
    const bool isOwn = playFabId == PlayFabClient::PlayerId();
    PlayFabClient::Ask(
        "GetPlayerCombinedInfo",
        {{"PlayFabId", playFabId},
         {"InfoRequestParameters",
          isOwn ? AllInfoParameters() : Wanted({"GetPlayerProfile", "GetPlayerStatistics"})}},
        [done = std::move(done)](const Json& data, const PlayFabError& error) {
            done(error ? Result<PlayerCombinedInfo>::Failure(error.GenerateErrorReport())
                       : PlayerCombinedInfo::Read(data));
        });
}

}  // namespace talvenor
