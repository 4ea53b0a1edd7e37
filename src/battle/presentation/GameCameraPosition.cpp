#include "battle/presentation/GameCameraPosition.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/HPBarController.h"
#include "battle/units/AIController.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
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
    const float half = std::tan(fieldOfView * kHalfDegree) * taller;

    // Out at once, or somebody would be cut off; closer only slowly, or it would never rest.
    constexpr float kCloser = 1.2f, kFarther = 0.35f, kAside = 0.7f;
    const CloseUp wanted = Fight({half * camera.Aspect(), half});
    const auto share = [](float seconds) { return 1 - std::exp(-Clock::FrameTime() / seconds); };
    closeUp_.zoom += (wanted.zoom - closeUp_.zoom) * share(wanted.zoom > closeUp_.zoom ? kCloser : kFarther);
    closeUp_.taller += (wanted.taller - closeUp_.taller) * share(kAside);
    closeUp_.middle += (wanted.middle - closeUp_.middle) * share(kAside);
    camera.taller = closeUp_.taller;
    camera.fieldOfView = std::atan(half / closeUp_.zoom) / kHalfDegree;
    GetTransform().SetLocalEulerAngles(
        Vector3{-std::atan(closeUp_.middle.y), std::atan(closeUp_.middle.x), 0} / (2 * kHalfDegree));
}

GameCameraPosition::CloseUp GameCameraPosition::AtRest() const {
    constexpr float kTallerAtSetup = 1.14f;
    return {.taller = IsAtSetup() ? kTallerAtSetup : 1};
}

/// `half` is how far the whole view reaches from its middle.
GameCameraPosition::CloseUp GameCameraPosition::Fight(Vector2 half) const {
    const GameManager* game = GameManager::instance.Get();
    if (IsAtSetup()) return AtRest();
    if (!game || !game->heroesManager || game->gamePhase() == GamePhase::NONE) return {};
    // The rows lie farther apart where there is room: heroes hide less of each other.
    const bool isTest = game->setup.gameMode == GameMode::TEST_HERO;  // with a panel at the bottom
    const float taller = isTest ? 1.15f : 1.28f, panelsAbove = isTest ? 0.07f : 0.13f,
                panelsBelow = isTest ? 0.28f : 0.06f;  // shares of the height
    if (game->IsPreparePhase()) return {.taller = taller};
    constexpr float kAside = 1.25f, kAbove = 0.5f, kBelow = 0.9f;  // of a unit, in the world
    constexpr float kFarthest = 0.92f, kClosest = 1.6f;
    const Transform& rest = Owner().Parent()->transform;
    Vector2 low{1e6f}, high{-1e6f};
    for (const Ref<AIController>& unit : game->heroesManager->listUnitOnBoard) {
        if (!unit || !unit->Owner().IsShown() || !unit->Character()->IsAlive()) continue;
        const Vector3 away = unit->Character()->Position() - GetTransform().Position();
        const float depth = std::max(1.0f, glm::dot(away, rest.Forward()));
        const Vector2 feet{glm::dot(away, rest.Right()), glm::dot(away, rest.Up())};
        const float top = unit->hudController ? unit->hudController->Top() : 0;
        low = {std::min(low.x, (feet.x - kAside) / depth),
               std::min(low.y, (feet.y * taller - kBelow) / depth)};
        high = {std::max(high.x, (feet.x + kAside) / depth),
                std::max(high.y, (feet.y * taller + top + kAbove) / depth)};
    }
    if (low.x > high.x) return {};
    const Vector2 size = (high - low) / 2.0f;
    const float zoom = std::clamp(
        std::min(half.x / size.x, half.y * (1 - panelsAbove - panelsBelow) / size.y), kFarthest, kClosest);
    const float middle = (low.y + high.y) / 2 + half.y / zoom * (panelsAbove - panelsBelow);
    return {{(low.x + high.x) / 2, middle / taller}, zoom, taller};
}

bool GameCameraPosition::IsAtSetup() const { return GetTransform().Position() == posInSetupTeam; }

void GameCameraPosition::Jump(Vector3 place) {
    Tween::StopAll(&Owner());
    GetTransform().SetPosition(place);
    closeUp_ = AtRest();
}
void GameCameraPosition::Glide(Vector3 place) {
    constexpr float kSeconds = 0.75f;
    Tween::StopAll(&Owner());
    Tween::MoveTo(&Owner(), place, kSeconds);
}

}  // namespace talvenor
