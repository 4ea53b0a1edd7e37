#include "app/tutorial/TutorialPlayerData.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFPlayerDataKey.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

DESCRIBE(TutorialNetworkData, MEMBERS(stepCompleted, firstLose));

/// Reads the account's progress. An account without a record starts from the beginning, even if another
/// account was in use before.
static void ReadDocument(ClientDataPlayer& player, const Map<Text, Text>& documents) {
    static Text owner;
    if (owner != player.PlayerId) TutorialPlayerData::Clear();
    owner = player.PlayerId;
    const Text document = documents.Get(PFPlayerDataKey::TUTORIAL);
    if (document.empty()) return;
    if (auto record = FromJson<TutorialNetworkData>(document))
        TutorialPlayerData::Set(*record);
    else
        LogError("The tutorial's progress can't be read: {}", record.Error());
}
static const bool follows = (ClientDataPlayer::OnPayload().Add<&ReadDocument>(), true);

TutorialNetworkData& TutorialPlayerData::NetData() {
    static TutorialNetworkData record;
    return record;
}

int TutorialPlayerData::GetStepId() { return PlayFabClient::IsLoggedIn() ? NetData().stepCompleted : 0; }

void TutorialPlayerData::SaveStep(int stepId, bool isMainStep) {
    if (!PlayFabClient::IsLoggedIn() || (isMainStep && NetData().stepCompleted >= stepId)) return;
    NetData().stepCompleted = stepId;
    PlayFabClient::UpdateUserData({{PFPlayerDataKey::TUTORIAL, ToJson(NetData())}});
}

}  // namespace talvenor
