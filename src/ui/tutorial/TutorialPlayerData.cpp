#include "ui/tutorial/TutorialPlayerData.h"

#include "app/PlayFabClient.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"

namespace talvenor {

DESCRIBE(TutorialNetworkData, Member<&Self::stepCompleted>(), Member<&Self::firstLose>());

static constexpr const char* kDocument = "Tutorial";

/// An account without a record begins anew, whoever was here before.
static void ReadDocument(ClientDataPlayer&, const PlayerCombinedInfo& payload) {
    TutorialPlayerData::Clear();
    const Text document = payload.UserData.Get(kDocument);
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

static bool IsLoggedIn() { return PlayFabClient::Instance && PlayFabClient::Instance->IsLoggedIn(); }

int TutorialPlayerData::GetStepId() { return IsLoggedIn() ? NetData().stepCompleted : 0; }

void TutorialPlayerData::SaveStep(int stepId, bool isMainStep) {
    if (!IsLoggedIn() || (isMainStep && NetData().stepCompleted >= stepId)) return;
    NetData().stepCompleted = stepId;
    PlayFabClient::Instance->UpdateUserData({{kDocument, ToJson(NetData())}});
}

}  // namespace talvenor
