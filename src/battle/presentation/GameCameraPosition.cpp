#include "battle/presentation/GameCameraPosition.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "battle/BattleSignals.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "heroes/HeroSignals.h"
#include "modes/ModeSignals.h"

namespace talvenor {

DESCRIBE(GameCameraPosition, MEMBERS(posInSetupTeam, posInBattle, posInChangeChapter));

void GameCameraPosition::OnCreated() {
    using Me = GameCameraPosition;
    posOnInit = GetTransform().Position();
    Messages::Listen<&Me::Return>(MessageType::OnResetGame, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPreparePhase, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPrepareTestHeroPhase, this);
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnStartReplay, this);
    Messages::Listen<&Me::OnShowPopupSetupTeam>(MessageType::OnShowPopupSetupTeam, this);
    Messages::Listen<&Me::Return>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&Me::OnBeginChangeNextChapter>(MessageType::OnBeginChangeNextChapter, this);
    Messages::Listen<&Me::OnCompletedLoadNewMap>(MessageType::OnCompletedLoadNewMap, this);
}

void GameCameraPosition::OnLateFrame() {
    constexpr float kUpright = 9.0f / 16, kWidest = 0.66f, kTiles = 1.25f,
                    kHalfDegree = std::numbers::pi_v<float> / 360;
    Camera& camera = *Owner().Get<Camera>();
    // Wide screens show the fight larger, but above the heroes to choose from there is no room for that.
    const float more = showsTiles && GetTransform().Position() == posOnInit ? kTiles : 1;
    const float taller = more * kUpright / std::min(camera.Aspect(), IsAtSetup() ? kUpright : kWidest);
    camera.fieldOfView = std::atan(std::tan(fieldOfView * kHalfDegree) * taller) / kHalfDegree;
}

bool GameCameraPosition::IsAtSetup() const { return GetTransform().Position() == posInSetupTeam; }

void GameCameraPosition::Jump(Vector3 place) {
    Tween::StopAll(&Owner());
    GetTransform().SetPosition(place);
}
void GameCameraPosition::Glide(Vector3 place) {
    constexpr float kSeconds = 0.75f;
    Tween::StopAll(&Owner());
    Tween::MoveTo(&Owner(), place, kSeconds);
}

}  // namespace talvenor
