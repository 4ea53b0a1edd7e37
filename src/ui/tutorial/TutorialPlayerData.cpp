#include "ui/tutorial/TutorialPlayerData.h"

#include "data/ClientDataPlayer.h"
#include "data/PFPlayerDataKey.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"

namespace talvenor {

DESCRIBE(TutorialNetworkData, Member<&Self::stepCompleted>(), Member<&Self::firstLose>());

namespace {

void ReadDocument(ClientDataPlayer&, const Map<Text, Text>& documents) {
    const Text json = documents.Get(PFPlayerDataKey::TUTORIAL);
    if (json.empty()) return;
    if (auto data = FromJson<TutorialNetworkData>(json))
        TutorialPlayerData::Set(*data);
    else
        LogError("The progress in the tutorial can't be read: {}", data.Error());
}
const bool follows = (ClientDataPlayer::OnPayload().Add<&ReadDocument>(), true);

}  // namespace
}  // namespace talvenor
