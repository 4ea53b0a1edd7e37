#include "battle/presentation/GameCameraPosition.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "foundation/MessageType.h"

namespace talvenor {

DESCRIBE(GameCameraPosition, Member<&Self::posInSetupTeam>(), Member<&Self::posInBattle>(),
         Member<&Self::posInChangeChapter>());

void GameCameraPosition::OnCreated() {
    using Me = GameCameraPosition;
    posOnInit = GetTransform().Position();
    Messages::Listen<&Me::Return>(MessageType::OnResetGame, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPreparePhase, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPrepareTestHeroPhase, this);
    Messages::Listen<&Me::OnShowPopupSetupTeam>(MessageType::OnShowPopupSetupTeam, this);
    Messages::Listen<&Me::Return>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&Me::OnBeginChangeNextChapter>(MessageType::OnBeginChangeNextChapter, this);
    Messages::Listen<&Me::OnCompletedLoadNewMap>(MessageType::OnCompletedLoadNewMap, this);
}

void GameCameraPosition::Jump(Vector3 place) { GetTransform().SetPosition(place); }
void GameCameraPosition::Glide(Vector3 place) {
    constexpr float kSeconds = 0.75f;
    Tween::MoveTo(&Owner(), place, kSeconds);
}

}  // namespace talvenor
