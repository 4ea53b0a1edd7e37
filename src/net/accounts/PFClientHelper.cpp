#include "net/accounts/PFClientHelper.h"

#include "net/accounts/PlayFabClient.h"
#include "net/accounts/PlayFabJson.h"

namespace talvenor {

using playfab::Json;

void PFClientHelper::UpdateProfileLanguage(const Text& language) {
    if (!PlayFabClient::IsLoggedIn()) return;
    PlayFabClient::Ask("SetProfileLanguage", {{"Language", language}});
}

void PFClientHelper::GetPlayerCombinedInfo(const Text& playFabId,
                                           std::function<void(Result<PlayerCombinedInfo>)> done) {
    PlayFabClient::Ask("GetPlayerCombinedInfo", {{"PlayFabId", playFabId}},
                       [done = std::move(done)](const Json& data, const PlayFabError& error) {
                           done(error ? Result<PlayerCombinedInfo>::Failure(error.GenerateErrorReport())
                                      : PlayerCombinedInfo::Read(data));
                       });
}

}  // namespace talvenor
